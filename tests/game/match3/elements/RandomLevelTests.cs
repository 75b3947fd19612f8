/*
 * Plays designed random levels with random blasts and boosters and looks for states that must not
 * occur once the field is at rest. For each turn act makes one hit, the level comes to rest, and
 * findFault checks the goals, the cells and the resting field. The seed drives both the design and
 * the hits, so the level number in a failure message is enough to play the same turns again. A
 * level ends early when it is won or lost.
 */
using Velmora.Engine;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Tools.Levels;
using Velmora.Tools.Playtest;
using Xunit;

namespace Velmora.Tests.Game.Match3.Elements;

/// <summary>Elements thrown together at random, and hit by whatever a player has.</summary>
public class RandomLevelTests
{
    private const int LEVELS = 60;
    private const int TURNS = 10;

    [Fact]
    public void afterEachTurnTheGoalsAskForWhatIsLeftAndNothingIsHeld()
    {
        for (var seed = 1; seed <= LEVELS; seed++)
        {
            var chance = new Chance((ulong)seed);
            var level = new DrawnLevel(DesignedLevel.make(chance));
            level.rest();
            for (var turn = 0; turn < TURNS && level.controller.currentStatus == SessionStatus.PLAY; turn++)
            {
                var before = LevelDrawing.drawField(level.model);
                var deed = act(level, chance);
                level.rest();
                // The message is built on every turn, even if nothing is wrong, so findFault runs
                // twice and must not change the level.
                Assert.True(findFault(level) is not { } fault,
                    $"Level {seed}, {deed}: {findFault(level)}\n{before}\n\n{LevelDrawing.drawField(level.model)}");
            }
        }
    }

    private static string act(DrawnLevel level, Chance chance)
    {
        var cells = level.model.getAllCells();
        var gems = cells.Where(cell => cell.hasGem() && !cell.hasEntityModifier() && !cell.isHidden()).ToList();
        // Without a free gem there is nothing to turn into a bonus, so a booster is used instead.
        if (gems.Count > 0 && chance.range(0, 2) > 0)
        {
            // The + 1 lets the rainbow, the last of the bonuses, be drawn as well.
            var (gem, bonus) = (chance.pick(gems), (BonusTypes)chance.range((int)BonusTypes.ROCKET_V, (int)BonusTypes.RAINBOW + 1));
            level.controller.entityPool.modifyEntity(gem.entity!, EntityTypes.BONUS, (int)bonus);
            level.controller.commandFlowController.activateBonus(gem);
            return $"{bonus} in {gem.positionInModel}";
        }
        // The hammer stands in the list twice to be drawn more often than the others. The cell may
        // be any, even a covered or empty one.
        var (cell, booster) = (chance.pick([.. cells]),
            chance.pick([InGameBoosterTypes.HAMMER, InGameBoosterTypes.HAMMER, InGameBoosterTypes.TRAIN, InGameBoosterTypes.FIREWORKS]));
        level.controller.activateBooster(booster, cell, null);
        return $"{booster} on {cell.positionInModel}";
    }

    private static string? findFault(DrawnLevel level)
    {
        // The goals have to be right even after the level has ended, so this check comes first;
        // those below apply only while play goes on.
        if (GoalLedger.findFault(level.model) is { } fault)
            return fault;
        if (level.controller.currentStatus != SessionStatus.PLAY)
            return null;
        // A cell closed by a modifier must not hold a piece, except one that is hidden, where a
        // piece may lie beneath the cover.
        return Array.Find(level.model.getAllCells(),
            static cell => cell.hasEntity() && cell.isBlockByCellModifier() && !cell.isHidden()) is { } closed
            ? $"a piece got into {closed.positionInModel}"
            : RestingField.findFault(level.controller);
    }
}
