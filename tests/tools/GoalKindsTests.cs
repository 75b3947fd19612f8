using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Elements;
using Velmora.Tools.Bot;
using Xunit;

namespace Velmora.Tests.Tools;

/// <summary>A level of seven by seven for each kind of goal, which the checker lets pass and the bot can win.</summary>
public class GoalKindsTests
{
    public static TheoryData<string, string> levels => new()
    {
        { "collect INGREDIENT_1 3 2", "3 0 i" },
        { "collect INGREDIENT_2 3", "2 3 H2; 0 1 ;" },
        { "collect COOKIE 8; cookies 9 1", "" },
        { "collect COOKIE 6", "3 0 A(COOKIE_2,2); 0 6 J*(2c)" },
        { "collect CANDLE 8", "2 4 U" },
        { "collect PENCIL 10", "3 4 !" },
        { "collect BALL 4", "3 0 A(BALL_2,3); 1 4 qR3" },
        { "collect CRYSTAL 8", "2 0 V(3); 4 0 V(3)" },
        { "remove PIE", "3 4 Q" },
        { "remove BOMB_PIE", "3 4 D6; 1 5 D3" },
        { "remove BOTTLE; remove BOTTLE_V2", "2 4 LR2(b); 4 4 JB2(2n)" },
        { "remove HIDDEN_STATUE", "1 3 S(2x1)=; 2 3 =2; 4 4 S(1x2)=; 4 5 #" },
        { "remove SPECIAL_ITEM", "2 3 XT; 3 3 T; 4 3 T; 2 4 T; 3 4 T2; 4 4 T; 2 5 T; 3 5 T; 4 5 T" },
        { "remove CARPET", "3 3 C; 2 3 C; 4 3 C" },
        { "remove OIL", "2 5 O; 3 5 O; 4 5 O" },
        { "remove WALLPAPER", "2 6 W; 3 6 W2; 4 6 W" },
        { "remove CAT_BUSH; remove GRASS", "2 3 F2(1)" },
        { "remove CAT; remove FLOWER_BOX; remove WOODEN_PLANK", "1 5 K3; 3 5 %3; 5 5 &1(2); 6 5 &1(2)" },
        { "remove TULIP; remove RING_BOX; remove NUT", "1 4 tw2; 3 4 o2; 4 4 e; 5 4 n" },
        { "remove WOOD_BOX", "2 5 ZR8(3x2); 3 6 #; 0 1 k; 0 5 E(1)" },
    };

    /// <summary>Two of each element that a goal asks for, as the help of the level drawings shows it.</summary>
    public static TheoryData<string, string> elements => new(
        from type in ElementTable.typesWhere(
            static element => element is { goal: not null, letter: not null, isStruckOnTop: true } && element.span == (1, 1))
        let element = ElementTable.of(type)
        let drawn = element.letter!.symbol + element.letter.details
        select ($"remove {element.goal!.type}", $"2 4 {drawn}; 4 4 {drawn}"));

    [Theory]
    [MemberData(nameof(levels))]
    [MemberData(nameof(elements))]
    public void theBotWinsIt(string goals, string cells)
    {
        var words = cells.Split("; ", StringSplitOptions.RemoveEmptyEntries)
            .Select(cell => cell.Split(' ')).ToDictionary(cell => $"{cell[0]} {cell[1]}", cell => cell[2]);
        var level = DrawnLevel.describe($"moves 40; colors 4; {goals}",
            [.. Enumerable.Range(0, 7)
                .Select(y => string.Join(' ', Enumerable.Range(0, 7).Select(x => words.GetValueOrDefault($"{x} {y}", "."))))]);
        level.LT = level.LT![..^1];
        Assert.Empty(LevelChecker.findFaults(40, level));

        using var game = new LevelGame(level, 40, new FillSettings(), 1);
        var result = game.play(PlayerKinds.Careful);

        Assert.Equal((Velmora.Tools.Bot.Outcome.Won, false), (result.outcome, result.isFaulty));
    }
}
