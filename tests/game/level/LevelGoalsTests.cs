using System.Numerics;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Level;
using Velmora.Game.Level.Panels;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tests.Game.Match3;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Level;

public class LevelGoalsTests
{
    [Theory]
    [InlineData(Target.Types.COLLECT, (int)Target.CollectTypes.RED_GEM, 0, 10, 3, "7")]
    [InlineData(Target.Types.COLLECT, (int)Target.CollectTypes.RED_GEM, 4, 10, 6, "")]
    [InlineData(Target.Types.REMOVE, (int)Target.RemoveTypes.WOOD_BOX, 5, 20, 0, "15")]
    [InlineData(Target.Types.REMOVE, (int)Target.RemoveTypes.WOOD_BOX, 5, 20, 15, "")]
    [InlineData(Target.Types.COLLECT, (int)Target.CollectTypes.CRYSTAL, 0, 20, 4, "4")]
    public void aGoalCountsWhatHasArrivedUntilItIsTickedOff(
        Target.Types type, int subtype, int done, int limit, int arrivals, string shown) => GameDriver.play(_ =>
    {
        var slot = copy("Prefabs/GameScene/UI/Goal").get<LeftPanelTarget>()!;
        var targets = new LevelTargets();
        var target = targets.levelTargets[targets.createTargetByType(type, subtype)];
        (target.currentCount, target.limitCount) = (done, limit);
        slot.setup(target, null);
        for (var i = 0; i < arrivals; i++)
            slot.updateView();
        Assert.Equal(shown, slot.sceneObject.child("Count")!.get<Label>()!.text);
        Assert.Equal(shown == "", slot.sceneObject.child("Checkmark")!.get<Image>()!.enabled);
        return Task.CompletedTask;
    });

    [Fact]
    public void goalsShareThePanelAndGoBackToTheirPlaces() => GameDriver.play(_ =>
    {
        var screen = copy("Prefabs/GameScene/UI/LevelScreen");
        var goals = screen.get<GameUI_Targets>()!;
        goals.init();
        Transform[] slots = [.. Enumerable.Range(1, 3).Select(i => screen.child("Sides/LeftPanel/Goals/Places/Goal" + i)!.transform)];
        Vector2[] places = [.. slots.Select(static slot => slot.anchorMin)];

        assertHeights(1, 0.5f);
        assertHeights(2, 0.33f, 0.66f);
        assertHeights(3, places[0].Y, places[1].Y, places[2].Y);
        goals.reset();
        assertHeights(1, 0.5f);

        void assertHeights(int count, params float[] heights)
        {
            var targets = new LevelTargets();
            for (var i = 0; i < count; i++)
                targets.createTargetByType(Target.Types.COLLECT, i + 1);
            goals.layoutTargetsAndSetupViews(targets);
            Assert.Equal(heights, slots.Take(count).Select(static slot => slot.anchorMax.Y));
            Assert.Equal(count, slots.Count(static slot => slot.sceneObject.activeSelf));
        }

        return Task.CompletedTask;
    });

    /// <summary>A fish is twice as wide as high, and a keepsake can fill its square.</summary>
    [Fact]
    public void everyGoalsPictureStaysBetweenThePanelsEdgeAndItsNumber() => GameDriver.play(static _ =>
    {
        const int edge = -80;
        var slot = copy("Prefabs/GameScene/UI/Goal").get<LeftPanelTarget>()!;
        var icon = slot.getTargetTransform();
        var number = slot.sceneObject.child("Count")!.transform;
        var smaller = new List<Target.RemoveTypes>();
        foreach (var goal in Enum.GetValues<Target.RemoveTypes>())
        {
            var targets = new LevelTargets();
            var target = targets.levelTargets[targets.createTargetByType(Target.Types.REMOVE, (int)goal)];
            target.colorLimit = 4;
            if ((target.isSpecialItem() ? Sprites.load("Textures/Rooms/treehouse/keepsake_1") : target.getView()) is not { } picture)
                continue;
            slot.setup(target, picture);
            Assert.Equal(target.isStatue() || target.isSpecialItem() ? 126 : goal == Target.RemoveTypes.COLORED_WOOD_BOX ? 130 : 90, icon.sizeDelta.X);
            var width = icon.sizeDelta.X * icon.localScale.X * Math.Min(1, picture.width / (float)picture.height);
            for (var x = 0.005f; x < 1; x += 0.01f)
                if (Enumerable.Range(0, 100).Any(y => picture.isSolidAt(new Vector2(x, y / 100f))))
                    Assert.InRange(icon.anchoredPosition.X + (x - 0.5f) * width, edge, number.anchoredPosition.X - number.sizeDelta.X / 2);
            if (icon.localScale.X < 1)
                smaller.Add(goal);
        }
        Assert.Equal([Target.RemoveTypes.HIDDEN_STATUE, Target.RemoveTypes.SPECIAL_ITEM], smaller);
        return Task.CompletedTask;
    });

    [Fact]
    public void grassIsNotAllCutWhileABushWillLeaveMore() => GameDriver.play(_ =>
    {
        GameSession.enableUnitTests();
        var level = new FieldOnlyLevel(FieldSketch.build("R"));
        level.levelModel.isFieldCreated = true;
        GameSession.getServiceLocator().registerService<ILevelController>(level);
        var cell = level.levelModel.getCell(0, 0)!;
        cell.addModifier(new CellModifier { type = (int)CellModifierTypes.CAT_BUSH, hp = 1 });
        var goal = copy("Prefabs/GameScene/UI/LevelScreen").child("Sides/LeftPanel/Goals/Places/Goal1")!.get<LeftPanelTarget>()!;
        var targets = new LevelTargets();
        var target = targets.levelTargets[targets.createTargetByType(Target.Types.REMOVE, (int)Target.RemoveTypes.GRASS)];
        target.limitCount = 1;
        goal.setup(target, null);
        goal.updateView();
        Assert.False(goal.isTargetComplete());
        cell.clearModifiersPool();
        Assert.True(goal.isTargetComplete());
        return Task.CompletedTask;
    });

    [Fact]
    public void whatIsToBeRemovedIsCountedOnTheField()
    {
        var level = new LevelVO
        {
            LT = [.. new[]
            {
                Target.RemoveTypes.WOOD_BOX, Target.RemoveTypes.WALLPAPER, Target.RemoveTypes.FLOWER_BOX, Target.RemoveTypes.CARPET,
                Target.RemoveTypes.ICE,
                Target.RemoveTypes.NUT, Target.RemoveTypes.WALL,
            }.Select(static goal => new RawTarget { type = (int)Target.Types.REMOVE, subtype = (int)goal, limit = 99 }),
            new RawTarget { type = 1, subtype = 1, limit = 24 }],
            gameField =
            [
                cell(CellModifierTypes.WOOD_BOX, 1), cell(CellModifierTypes.WOOD_BOX, 3), cell(CellModifierTypes.WALLPAPER, 2),
                cell(CellModifierTypes.WALLPAPER, 3),
                cell(CellModifierTypes.FLOWER_BOX, 1), cell(CellModifierTypes.FLOWER_BOX, 2), cell(CellModifierTypes.CARPET, 1),
                new LevelCell { entity = new LevelEntity
                {
                    type = (int)EntityTypes.NUT,
                    modifiers = [new Modifier { type = (int)EntityModifierTypes.ICE, hp = 2 }],
                } },
            ],
        };
        Assert.Equal([2, 5, 1, 7, 1, 1, 0, 24], FieldTargetCounter.findTargets(level).Select(static target => target.countOnStart));

        static LevelCell cell(CellModifierTypes type, int hp) => new() { modifiers = [new Modifier { type = (int)type, hp = hp }] };
    }

    /// <summary>Its callbacks don't run, so no game is needed around it.</summary>
    private static SceneObject copy(string template) =>
        Resources.load<SceneObject>(template)!.copy(new SceneObject("Off", active: false).transform);
}
