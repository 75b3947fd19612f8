/*
 * Checks how goals are counted, from a single hit up to a whole level. The first tests feed
 * CellDamageData straight to a LevelTargets of their own, filled through the add helper. The later
 * ones let a model, a BonusField or a running level produce the progress, and then read the
 * counts, the session status or the reports sent to tracking. Goals are known by their place in
 * the order of adding, starting from 0.
 */
using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tests.Game.Match3.Bonus;
using Velmora.Tests.Game.Match3.Engine;
using Velmora.Tests.Game.Match3.Model;
using Xunit;
using static Velmora.Game.Match3.Model.CellData;
using Reports = Velmora.Game.Tracking.Tracking;

namespace Velmora.Tests.Game.Match3.Targets;

public class LevelTargetsTests
{
    private readonly LevelTargets _targets = new();

    [Fact]
    public void rocketCountsForEveryGoalThatAsksForIt()
    {
        add(Target.Types.COLLECT, (int)Target.CollectTypes.ROCKET);
        add(Target.Types.COLLECT, (int)Target.CollectTypes.BOMB);
        add(Target.Types.COLLECT, (int)Target.CollectTypes.BONUS);

        var counted = _targets.tryCollectTarget(new CellDamageData { type = DamageType.BONUS, bonusType = BonusTypes.ROCKET_H });

        // The goals for rockets and for bonuses in general both count the hit; the bomb goal with
        // key 1 does not.
        Assert.Equal([0, 2], counted.Select(data => data.targetKey));
    }

    [Theory]
    [InlineData(Target.Types.COLLECT, (int)Target.CollectTypes.RED_GEM, DamageType.GEM, true)]
    [InlineData(Target.Types.COLLECT, (int)Target.CollectTypes.YELLOW_GEM, DamageType.GEM, false)]
    [InlineData(Target.Types.COLLECT, (int)Target.CollectTypes.BALL, DamageType.BALL, true)]
    [InlineData(Target.Types.COLLECT, (int)Target.CollectTypes.CRYSTAL, DamageType.CRYSTAL, true)]
    [InlineData(Target.Types.COLLECT, (int)Target.CollectTypes.COOKIE, DamageType.COOKIE, true)]
    [InlineData(Target.Types.REMOVE, (int)Target.RemoveTypes.NUT, DamageType.NUT, true)]
    [InlineData(Target.Types.REMOVE, (int)Target.RemoveTypes.RING_BOX, DamageType.RING_BOX, true)]
    [InlineData(Target.Types.REMOVE, (int)Target.RemoveTypes.TULIP, DamageType.TULIP, true)]
    [InlineData(Target.Types.COLLECT, (int)Target.CollectTypes.INGREDIENT_1, DamageType.INGREDIENT, false)]
    [InlineData(Target.Types.REMOVE, (int)Target.RemoveTypes.ICE, DamageType.ENTITY_MODIFIER, true)]
    [InlineData(Target.Types.REMOVE, (int)Target.RemoveTypes.WINDOW, DamageType.ENTITY_MODIFIER, false)]
    [InlineData(Target.Types.REMOVE, (int)Target.RemoveTypes.WOOD_BOX, DamageType.CELL_MODIFIER, true)]
    [InlineData(Target.Types.REMOVE, (int)Target.RemoveTypes.WOOD_BOX, DamageType.GEM, false)]
    public void hitCountsForWhatItReached(Target.Types type, int goal, DamageType reached, bool counts)
    {
        add(type, goal);
        // The colour and the ingredient are filled in for every row, so the type of the hit has to
        // decide which of them matters. The ingredient row expects no count even though the
        // ingredient matches, because ingredients are measured by their way.
        var hit = new CellDamageData { type = reached, gemColor = GemColors.RED, ingredient = IngredientTypes.INGREDIENT_1 };
        if (reached == DamageType.ENTITY_MODIFIER)
            hit.entityModifier = EntityModifierTypes.ICE;
        if (reached == DamageType.CELL_MODIFIER)
            hit.cellModifier = CellModifierTypes.WOOD_BOX;

        Assert.Equal(counts, _targets.tryCollectTarget(hit).Count == 1);
    }

    [Fact]
    public void reachedGoalTakesNoMoreUntilItGrows()
    {
        add(Target.Types.REMOVE, (int)Target.RemoveTypes.WALLPAPER, limit: 1);
        var hit = new CellDamageData { type = DamageType.CELL_MODIFIER, cellModifier = CellModifierTypes.WALLPAPER };
        _targets.tryCollectTarget(hit);
        // With a limit of 1 the first hit completes the goal, and the second finds nothing left to
        // count for.
        Assert.Empty(_targets.tryCollectTarget(hit));
        Assert.True(_targets.areAllTargetsCompleted());

        // The limit grows from 1 to 2, which opens the goal again and lets the same hit count.
        _targets.increaseTargetLimitCountByType(CellModifierTypes.WALLPAPER, 1);
        Assert.False(_targets.areAllTargetsCompleted());
        Assert.Single(_targets.tryCollectTarget(hit));
    }

    /// <summary>One ingredient lies two rows above its catcher, another is still to come.</summary>
    [Fact]
    public void ingredientsAreMeasuredByTheirWay()
    {
        var model = FieldSketch.build("RYB", "GMP", "PRY");
        var cell = model.getCell(0, 0)!;
        cell.entity = FieldSketch.piece(model, EntityTypes.INGREDIENT, (int)IngredientTypes.INGREDIENT_1);
        model.initializeTargets(new LevelVO { LT = [LevelSketch.collect(Target.CollectTypes.INGREDIENT_1, 2)] });
        var targets = model.targets!;
        targets.onGeneratedGameField();
        // The ingredient in the top row has 2 steps to go, and the one still to come adds 3 on
        // this field of three rows. The total is 5 and not the limit of 2.
        Assert.Equal((2 + 3, 0), (targets.countTargets(), targets.getTargetPercentage(0)));

        (cell.entity, model.getCell(0, 2)!.entity) = (model.getCell(0, 2)!.entity, cell.entity);
        // Swapped into the bottom row, the ingredient has covered 2 of the 5 steps, which gives
        // 0.4.
        Assert.Equal(0.4f, targets.getTargetPercentage(0));

        model.getCell(2, 0)!.addModifier(new CellModifier { type = (int)CellModifierTypes.INGREDIENT_CATCH });
        // A catcher that appears later in another column does not change the total.
        Assert.Equal(2 + 3, targets.countTargets());
    }

    /// <summary>What a pair uses up counts at once, what carries it when it goes off, and what a rainbow makes each for itself.</summary>
    [Theory]
    [InlineData("hv", Target.CollectTypes.ROCKET, 2)]
    [InlineData("hb", Target.CollectTypes.ROCKET, 1)]
    [InlineData("gv", Target.CollectTypes.ROCKET, 1)]
    [InlineData("gv", Target.CollectTypes.BONUS, 2)]
    [InlineData("gb", Target.CollectTypes.BOMB, 1)]
    [InlineData("gg", Target.CollectTypes.JET, 2)]
    [InlineData("rr", Target.CollectTypes.RAINBOW, 2)]
    [InlineData("rh", Target.CollectTypes.ROCKET, 1 + 8)]
    [InlineData("hr", Target.CollectTypes.ROCKET, 1 + 8)]
    [InlineData("rb", Target.CollectTypes.BOMB, 1 + 8)]
    [InlineData("gr", Target.CollectTypes.JET, 1 + 8)]
    [InlineData("rh", Target.CollectTypes.BONUS, 2 + 8)]
    public void bonusesOfAPairCountOnceEach(string pair, Target.CollectTypes goal, int count)
    {
        // The pair lands in columns 2 and 3 of the middle row, where the swap below expects it.
        // The rest of the field holds eight red gems, more than of another colour. They are the 8
        // in the rainbow rows: "rh" counts the rocket of the pair and one for each red gem, 1 + 8
        // = 9. Changing a letter here can change these numbers.
        var field = new BonusField("RYBRGM", "PRGMRY", "BM" + pair + "PG", "RYBRGM", "PRGYRB");
        // The limit of 99 is out of reach, so no count is cut short by a completed goal.
        field.model.initializeTargets(new LevelVO { LT = [LevelSketch.collect(goal, 99)] });

        field.swap((2, 2), (3, 2));
        // The count is read only after the field has had time to let the bonuses go off.
        field.run(12);

        Assert.Equal(count, field.model.targets!.levelTargets[0].currentCount);
    }

    [Fact]
    public void goalThatIsReachedWithoutAHitStillWinsOnTheLastMove()
    {
        var level = new RunningLevel(LevelSketch.build(1, [LevelSketch.collect(Target.CollectTypes.COOKIE, 1)], "RYBGM", "GGYGB", "YBRYM"));
        level.run(0.2);
        // Replaces the cookie goal by one for carpet, of which the field has none, so no hit can
        // complete it.
        level.model.targets!.levelTargets[0] =
            new Target { type = Target.Types.REMOVE, removeGoal = Target.RemoveTypes.CARPET, limitCount = 1 };
        level.controller.commandFlowController.onCalculatedGameFieldStability += () =>
        {
            // Completes the goal only when the last move is used up and the field is at rest. The
            // check for open goals keeps it from being raised again.
            if (level.controller.levelHistory.countOfMoves == 0 && level.model.isGameFieldStable()
                && !level.model.targets.areAllTargetsCompleted())
                level.model.targets.increaseTargetByType(CellModifierTypes.CARPET, 1);
        };

        // Moves the yellow gem at (2, 1) to the right, which turns GGYGB into GGGYB and makes a
        // valid match with the only move.
        level.swipe(2, 1, (1, 0), 10);

        Assert.Equal(SessionStatus.WIN, level.controller.currentStatus);
        // A win at the last moment must not be preceded by a popup.
        Assert.Empty(level.popups);
    }

    [Fact]
    public void analyticsHearsOfEachHitAndOfIngredientsEveryMove()
    {
        var level = new LevelController(new LoneLevel(LevelSketch.build(
            5, [LevelSketch.collect(Target.CollectTypes.GREEN_GEM, 50), LevelSketch.collect(Target.CollectTypes.INGREDIENT_1, 1)], "RYBGM",
            "GGYGB", "YBRYM")), new Chance(1));
        var told = new List<(Reports what, object? value)>();
        // Has to be attached before startLevel, or the reports of the goals would be missed.
        level.setLevelTargetChange += targets => targets.track = (what, value) => told.Add((what, value));
        level.startLevel();
        // The third goal does not exist and is reported as 0. The last report of each kind is
        // taken, as one may be sent more than once.
        Assert.Equal([50, 1, 0],
            new[] { Reports.TARGET1_GOAL, Reports.TARGET2_GOAL, Reports.TARGET3_GOAL }.Select(
                goal => told.FindLast(report => report.what == goal).value));

        told.Clear();
        level.levelModel.tryCollectTarget(level.levelModel.getCell(0, 1)!,
            new CellDamageData { type = DamageType.GEM, gemColor = GemColors.GREEN });
        // One green gem of 50 is 2 percent and leaves 49. The values are compared as boxed
        // objects, so the percentage has to be a float and the others integers.
        Assert.Equal([(Reports.TARGET_INCREASE_1, 1), (Reports.TARGET_1_PERCENTAGE_CHANGED, 2f), (Reports.TARGET1_COUNTER, 49)], told);

        told.Clear();
        // No hit happens here: the start of a move alone makes the ingredient goal report, and the
        // green goal stays silent.
        level.levelHistory.nextMoveStarted();
        Assert.Equal([Reports.TARGET_INCREASE_2, Reports.TARGET_2_PERCENTAGE_CHANGED, Reports.TARGET2_COUNTER],
            told.Select(report => report.what));
    }

    /// <summary>
    /// The default limit of 5 leaves room, so that a single hit does not complete a goal.
    /// </summary>
    private void add(Target.Types type, int goal, int limit = 5) =>
        _targets.setTargetDataByType(_targets.createTargetByType(type, goal), limit, 0, 5);
}
