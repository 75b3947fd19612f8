/*
 * Checks the way of a collected target from its cell to its icon, as FlyTargetsView runs it.
 * onTargetCollect takes the grid cell, the start point, the index of the goal and the goal itself;
 * a flight then shows up in stage.flying and flyingObjectsCount, and its end in stage.reports. The
 * tests read these between waits on the game clock. Things hidden under the floor get checks of
 * their own, since they show themselves in place before they leave.
 */
using System.Numerics;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Xunit;
using static Velmora.Game.Match3.Targets.Target;
using static Velmora.Tests.Game.Match3.View.Flights.FlightStage;

namespace Velmora.Tests.Game.Match3.View.Flights;

public class FlyTargetsViewTests
{
    [Fact]
    public void aPieceLeavesInABowAndIsReportedWhenItIsAtItsIcon() => play(async stage =>
    {
        var start = new Vector3(2, 1, 0);
        stage.view.onTargetCollect((0, 0), start, 1, collect(CollectTypes.YELLOW_GEM));
        var item = Assert.Single(stage.flying);
        assertNear(start, item.transform.position);
        await stage.game.seconds(0.1f);
        // The icons stand at x = -6, so an X above the start's 2 means that the item first moves
        // away from them.
        Assert.True(item.transform.position is { X: > 2, Y: > 1 }, "it sets out away from the panel");
        Assert.Equal(1, stage.view.flyingObjectsCount);

        // The bow is some nine units long.
        var speed = AnimationParameters.Instance.TARGET_FLYING_SPEED;
        // The 0.1 seconds already waited belong to the flight. The straight way from (2, 1) to the
        // icon at (-6, 1) is 8 units, so a product of 8.5 to 9.5 shows that the item took the
        // longer bow at the configured speed.
        Assert.InRange((0.1 + await stage.timeUntil(() => stage.reports.Count > 0)) * speed, 8.5, 9.5);
        assertNear(iconAt(1), item.transform.position);
        Assert.Equal(1 + AnimationParameters.Instance.flyingTargetsScale.animationCurve.evaluate(1), item.transform.localScale.X, 2);
        Assert.Equal([(1, "entity_12")], stage.reports);
        Assert.Equal(0, stage.view.flyingObjectsCount);
        // The picture goes at once but the object stays on, because switching it off here would
        // cut the sparks short.
        Assert.Null(item.spriteComp.sprite);
        Assert.True(item.particleSystems[0].particleCount > 0, "its sparks are not cut off");
        await stage.game.seconds(0.6f);
        Assert.False(item.sceneObject.isActive);
    });

    [Fact]
    public void aBonusIsReportedAtOnceAndTheCountNeverGoesBelowZero() => play(async stage =>
    {
        stage.view.onTargetCollect((0, 0), Vector3.Zero, 0, collect(CollectTypes.RED_GEM));
        stage.view.onTargetCollect((0, 0), Vector3.Zero, 2, collect(CollectTypes.ROCKET));
        Assert.Equal(2, Assert.Single(stage.reports).index);
        // The rocket is already reported and does not fly, so the one item in the air is the gem.
        // Two reports must still leave the count at 0.
        Assert.Single(stage.flying);
        await stage.game.seconds(2);
        Assert.Equal((2, 0), (stage.reports.Count, stage.view.flyingObjectsCount));
    });

    [Fact]
    public void pencilsTakeTheirColoursInTurn() => play(stage =>
    {
        for (var i = 0; i < 5; i++)
            stage.view.onTargetCollect((0, 0), Vector3.Zero, 0, collect(CollectTypes.PENCIL));
        Assert.Equal(["pencil_2", "pencil_3", "pencil_4", "pencil_5", "pencil_2"],
            stage.flying.Select(static item => item.spriteComp.sprite!.name));
        return Task.CompletedTask;
    });

    [Fact]
    public void everyGemHasBrightSparksOfItsOwn() => play(stage =>
    {
        for (var gem = CollectTypes.RED_GEM; gem <= CollectTypes.PINK_GEM; gem++)
            stage.view.onTargetCollect((0, 0), Vector3.Zero, 0, collect(gem));
        var colors = stage.flying.ConvertAll(static item => item.particleSystems[0].startColor);
        Assert.Equal(6, colors.Distinct().Count());
        Assert.All(colors, static color => Assert.True(Math.Max(color.r, Math.Max(color.g, color.b)) > 0.5f, $"{color} is dark"));
        return Task.CompletedTask;
    });

    [Fact]
    public void aWholeFieldFliesAtOnceAndAgainWhileItsSparksFade() => play(async stage =>
    {
        for (var round = 1; round <= 2; round++)
        {
            for (var i = 0; i < 100; i++)
                stage.view.onTargetCollect((0, 0), Vector3.Zero, 0, collect(CollectTypes.RED_GEM));
            // A hundred calls put 99 items in the air. The second round starts as soon as the
            // count is 0, while the first items still show their sparks, so they must be usable
            // again before they are switched off.
            Assert.Equal(99, stage.view.flyingObjectsCount);
            await stage.timeUntil(() => stage.view.flyingObjectsCount == 0);
            Assert.Equal(99 * round, stage.reports.Count);
        }
    });

    /// <summary>
    /// Shapes higher than wide turn by -90 degrees, the others stay. The last number is the size on
    /// arrival: 0.7 for two cells, 0.4 for six, 0 for the special item.
    /// </summary>
    [Theory]
    [InlineData(RemoveTypes.HIDDEN_STATUE, 1, 2, -90, 0.7f)]
    [InlineData(RemoveTypes.HIDDEN_STATUE, 2, 1, 0, 0.7f)]
    [InlineData(RemoveTypes.HIDDEN_STATUE, 2, 3, -90, 0.4f)]
    [InlineData(RemoveTypes.HIDDEN_STATUE, 3, 2, 0, 0.4f)]
    [InlineData(RemoveTypes.SPECIAL_ITEM, 2, 2, 0, 0)]
    public void whatLayUnderTheFloorShowsItselfWhereItLayAndArrivesSmall(RemoveTypes goal, int width, int height, int turn, float scale) =>
        play(async stage =>
        {
            const float fieldScale = 0.8f;
            stage.field.transform.localScale = new Vector3(fieldScale, fieldScale, 1);
            var cells = Enumerable.Range(0, width * height).Select(i => new GridPosition(2 + i / height, 3 + i % height)).ToList();
            var target = new Target
            {
                type = Types.REMOVE,
                removeGoal = goal,
                hiddenStatuesTargetData = new() { [0] = [(7, 7), (7, 8)], [1] = cells },
            };
            // Cell (2, 3) is in list 1 and not in list 0, so the view must find a statue by its
            // cells and not just take the first.
            stage.view.onTargetCollect((2, 3), Vector3.Zero, 0, target);
            var item = Assert.Single(stage.flying).transform;
            // The start point is the centre of the first cell, and rows go down. For 2 by 3 the
            // middle is (0.5, -1) * 0.8 = (0.4, -0.8).
            var middle = new Vector3(width - 1, 1 - height, 0) / 2 * fieldScale;

            await stage.game.seconds(turn == 0 ? 0.6f : 1);
            assertNear(middle, item.position);
            Assert.InRange(item.localScale.X, 1.15f, 1.2f);
            Assert.Equal(turn, item.angle, 1);
            await stage.timeUntil(() => stage.reports.Count > 0);
            assertNear(iconAt(0), item.position);
            Assert.Equal(scale, item.localScale.X, 2);
        });

    [Fact]
    public void aToyThatTheGoalDoesNotKnowStillCounts() => play(async stage =>
    {
        stage.view.onTargetCollect((2, 3), Vector3.Zero, 0, new Target { type = Types.REMOVE, removeGoal = RemoveTypes.HIDDEN_STATUE });
        await stage.game.seconds(2);
        Assert.Single(stage.reports);
    });

    [Fact]
    public void whatFliesWhenALevelBeginsDoesNotCountForIt() => play(async stage =>
    {
        stage.view.onTargetCollect((0, 0), Vector3.Zero, 0, collect(CollectTypes.RED_GEM));
        await stage.game.seconds(0.2f);
        // Setting up again while a gem is in the air must drop the flight without a report, or it
        // would count for the new goals.
        stage.view.setupTargetData();
        Assert.Empty(stage.flying);
        await stage.game.seconds(2);
        Assert.Equal((0, 0), (stage.reports.Count, stage.view.flyingObjectsCount));
    });
}
