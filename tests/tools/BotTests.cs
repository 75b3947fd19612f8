/*
 * Lets the bot play whole games and judges them by their outcome. LevelRun does the playing: play
 * takes a level that ships by its number, while measure takes one that a test has built from a
 * sketch or a drawing. Both give one result per game, and the seeds settle how a game goes, so
 * exact results and single games can be asked for again.
 */
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tests.Game.Match3.Engine;
using Velmora.Tools.Bot;
using Velmora.Tools.Levels;
using Xunit;

namespace Velmora.Tests.Tools;

public class BotTests
{
    /// <summary>A sample of what the tool plays by the thousand.</summary>
    [Fact]
    public void everyLevelThatShipsCanBePlayedToItsEnd()
    {
        var run = new LevelRun();
        foreach (var level in LevelRun.findLevels())
        {
            // Even levels get the random player and odd ones the careful player, so both are tried
            // at the price of one game per level.
            var player = level % 2 == 0 ? PlayerKinds.Random : PlayerKinds.Careful;
            Assert.All(run.play(level, player, 1),
                game => Assert.False(game.isFaulty, $"Level {level}, {player} player, game {game.seed}: {game.outcome} {game.error}"));
        }
    }

    /// <summary>A change of the rules may rightly change these games. One that only makes them cheaper must not.</summary>
    [Fact]
    public void theSameSeedsGiveTheGamesOfEarlierVersions()
    {
        var level = LevelSketch.build(18, [LevelSketch.collect(Target.CollectTypes.RED_GEM, 40)],
            "........", "........", "..v..g..", "........", "........", "........", "........", "........");
        // The sketch holds no boxes or floor, so they are added by position: (5,4) gets a box with
        // 2 hit points, (3,7) parquet with 1, and (3,4) nothing.
        foreach (var cell in level.gameField!)
            cell.modifiers = (cell.x, cell.y) switch
            {
                (1 or 2 or 5 or 6, 4) => [new Modifier { type = (int)CellModifierTypes.WOOD_BOX, hp = 2 }],
                (_, 7) => [new Modifier { type = (int)CellModifierTypes.PARQUET, hp = 1 }],
                _ => null,
            };

        // "OutOfMoves 0 4 79.7" is a game that ended with no moves left, 4 still missing and 79.7
        // seconds played.
        var games = new LevelRun().measure(1, level, 6)
            .Select(static game => $"{game.outcome} {game.movesLeft} {game.missing} {game.seconds:0.0}");

        Assert.Equal(
            "OutOfMoves 0 4 79.7; OutOfMoves 0 3 82.0; OutOfMoves 0 7 76.2; OutOfMoves 0 4 79.8; OutOfMoves 0 4 75.6; OutOfMoves 0 7 72.8",
            string.Join("; ", games));
    }

    [Fact]
    public void whoPlaysBetterWinsMore()
    {
        var run = new LevelRun();
        // Enum.GetValues goes by the numeric values, so the order of PlayerKinds decides which
        // player won[0], won[1] and won[2] belong to. Each has 3 levels of 8 games, thus at most
        // 24 wins, and a tie fails the test.
        var won = Enum.GetValues<PlayerKinds>().Select(player => LevelRun.findLevels().Where(level => level is 10 or 20 or 30)
            .Sum(level => run.play(level, player, 8).Count(game => game.outcome == Outcome.Won))).ToList();

        Assert.True(won[0] < won[1] && won[1] < won[2], $"random {won[0]}, greedy {won[1]}, careful {won[2]}");
    }

    /// <summary>No match reaches the boxes in the corners: each match is a wasted move.</summary>
    [Theory]
    [InlineData(1, "g . . . . . . #")]
    [InlineData(2, "#2 . g . . g . .")]
    [InlineData(1, "# # . g g . # -")]
    [InlineData(1, "# # . b r . . -")]
    public void whoIsAlmostThereSpendsHisBonuses(int moves, string lastRow)
    {
        // A box drawn as #2 has two hit points, and that row comes with two moves; the others have
        // one. All 12 games have to be won, so a single wasted move shows.
        var level = new LevelVO();
        LevelDrawing.read($"""
            moves {moves}
            colors 4
            remove WOOD_BOX

            - . . . . . . -
            - . . . . . . -
            - . . . . . . -
            - . . . . . . -
            - . . . . . . -
            {lastRow}
            """, level);

        Assert.All(new LevelRun().measure(1, level, 12), static game => Assert.Equal(Outcome.Won, game.outcome));
    }

    /// <summary>In this game, what fell into the second column matched by itself again and again.</summary>
    [Fact]
    public void aCascadeComesToAnEnd()
    {
        const string drawing = """
            moves 24
            colors 4
            remove WOOD_BOX

            .   .   .   .   k      .   .   .   .
            .   .   .   .   .      .   .   .   .
            .   .   #<  #   #      #   #>  .   .
            .   .   #<  #   #      #   #>  .   .
            .   .   #<  #   #      #   #>  .   .
            -   .   #<  #   #      #   #>  .   -
            -   -   .   #2< #2     #2> .   -   -
            -   -   -   .   E(721) .   -   -   -
            """;
        var level = new LevelVO();
        LevelDrawing.read(drawing, level);

        // The seed picks out the one game with that cascade. With another seed the test would pass
        // without touching it.
        Assert.Equal(Outcome.Won, new LevelRun().measure(489, level, 1, firstSeed: 90311)[0].outcome);
    }
}
