using Velmora.Engine;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tools.Levels;
using Xunit;
using static Velmora.Game.Match3.Model.CellModifierTypes;
using static Velmora.Game.Match3.Targets.Target;

namespace Velmora.Tests.Game.Match3.Elements;

/// <summary>Elements thrown together at random, and hit by whatever a player has.</summary>
public class RandomLevelTests
{
    private const int LEVELS = 60;
    private const int TURNS = 10;
    private const int KINDS = 5;

    private static readonly string[] _cells =
        """
        = =2 : "2 O C W W2 # #3 $R2 $B %2 %3 &2 &1(2) ! K K2 @ Q D2 D LR L*2(b|v) JB(2R,1b) n2 n c2 o2 o e t~ tw t+ k E qR3 qB y a1 a2+ .~ .~2 .+ .w .w2 =2.~
        OW =W C= C.+ :K2 =LB .< S(2x1)= i i+ u ZR4(1x1)z ZB3(1x1)c2 V(2) A(BALL_2,2) , ; b v r g h
        """.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Goals whose work can be read off the field.</summary>
    private static readonly RemoveTypes[] _goals =
        [.. Enum.GetValues<RemoveTypes>().Except([RemoveTypes.NONE, RemoveTypes.WINDOW, RemoveTypes.WALL, RemoveTypes.BASKET, RemoveTypes.SPECIAL_ITEM])];

    [Fact]
    public void afterEachTurnTheGoalsAskForWhatIsLeftAndNothingIsHeld()
    {
        for (var seed = 1; seed <= LEVELS; seed++)
        {
            var chance = new Chance((ulong)seed);
            var level = new DrawnLevel(describe(chance));
            level.rest();
            for (var turn = 0; turn < TURNS && level.controller.currentStatus == SessionStatus.PLAY; turn++)
            {
                var before = LevelDrawing.drawField(level.model);
                var deed = act(level, chance);
                level.rest();
                Assert.True(findFault(level) is not { } fault, $"Level {seed}, {deed}: {findFault(level)}\n{before}\n\n{LevelDrawing.drawField(level.model)}");
            }
        }
    }

    /// <summary>A few kinds of cells, each often, and goals that find something to do there.</summary>
    private static LevelVO describe(Chance chance)
    {
        List<string> kinds = [.. Enumerable.Range(0, KINDS).Select(_ => chance.pick([.. _cells]))];
        var rows = Enumerable.Range(0, 8).Select(_ => Enumerable.Range(0, 8).Select(_ => chance.range(0, 5) < 3 ? "." : chance.pick(kinds)).ToArray()).ToArray();
        (rows[6][6], rows[6][7], rows[7][6], rows[7][7]) = (chance.pick(["U", "H3", "F2(2)", "F(1)"]), ".", ".", ".");
        var level = DrawnLevel.describe(string.Join(';', _goals.Select(static goal => $"remove {goal}")), [.. rows.Select(static row => string.Join(' ', row))]);
        List<RawTarget> goals = [.. level.LT!.Where(static goal => goal.isRemove() && goal.limit > 0)];
        chance.shuffle(goals);
        level.LT = [.. goals.Take(2), level.LT![^1]];
        return level;
    }

    private static string act(DrawnLevel level, Chance chance)
    {
        var cells = level.model.getAllCells();
        var gems = cells.Where(cell => cell.hasGem() && !cell.hasEntityModifier() && !cell.isHidden()).ToList();
        if (gems.Count > 0 && chance.range(0, 2) > 0)
        {
            var (gem, bonus) = (chance.pick(gems), (BonusTypes)chance.range((int)BonusTypes.ROCKET_V, (int)BonusTypes.RAINBOW + 1));
            level.controller.entityPool.modifyEntity(gem.entity!, EntityTypes.BONUS, (int)bonus);
            level.controller.commandFlowController.activateBonus(gem);
            return $"{bonus} in {gem.positionInModel}";
        }
        var (cell, booster) = (chance.pick([.. cells]), chance.pick([InGameBoosterTypes.HAMMER, InGameBoosterTypes.HAMMER, InGameBoosterTypes.TRAIN, InGameBoosterTypes.FIREWORKS]));
        level.controller.activateBooster(booster, cell, null);
        return $"{booster} on {cell.positionInModel}";
    }

    private static string? findFault(DrawnLevel level)
    {
        var cells = level.model.getAllCells();
        foreach (var goal in level.model.targets!.getTargetsByTypes(Types.REMOVE))
            if (countLeft(cells, goal) is var left && left != goal.getTargetCount())
                return $"{left} are left, but {goal.getTypeName()} asks for {goal.getTargetCount()}";
        if (level.controller.currentStatus != SessionStatus.PLAY)
            return null;
        if (Array.Find(cells, static cell => cell.getBlockStatus(BlockPurpose.FALLING) || cell.getBlockStatus(BlockPurpose.SWITCHING) || cell.getBlockStatus(BlockPurpose.MATCHING)) is { } held)
            return $"{held.positionInModel} is still held";
        if (Array.Find(cells, static cell => cell.hasEntity() && cell.isBlockByCellModifier() && !cell.isHidden()) is { } closed)
            return $"a piece got into {closed.positionInModel}";
        return null;
    }

    private static int countLeft(Cell[] cells, Target goal) => goal.removeGoal switch
    {
        RemoveTypes.TULIP or RemoveTypes.NUT or RemoveTypes.RING_BOX => cells.Count(cell => cell.entity?.entityType == goal.getEntityType()),
        RemoveTypes.ICE or RemoveTypes.CHAIN => cells.Count(cell => cell.entity?.hasModifier(goal.getEntityModifierType()) == true),
        RemoveTypes.CARPET => cells.Count(static cell => !cell.hasCarpet()),
        RemoveTypes.FLOWER_BOX => cells.Count(static cell => cell.getModifierHitPoints(FLOWER_BOX) > 1),
        RemoveTypes.CAT_BUSH => cells.Count(static cell => cell.hasCatBush()) / 4,
        RemoveTypes.PARQUET or RemoveTypes.WALLPAPER or RemoveTypes.OIL or RemoveTypes.GRASS or RemoveTypes.WOODEN_PLANK =>
            cells.Sum(cell => Math.Max(0, cell.getModifierHitPoints(goal.getCellModifierType()))),
        _ => cells.Count(cell => cell.hasModifier(goal.getCellModifierType())),
    };
}
