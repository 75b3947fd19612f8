using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.View;
using Velmora.Tests.Game.Match3.Engine;
using Xunit;

namespace Velmora.Tests.Game.Match3.View;

public class FallMotionTests
{
    /// <summary>A bomb clears the lower rows, and the piece on top of its column falls through them.</summary>
    [Theory]
    [InlineData(-0.2f, 0.876f)]
    [InlineData(-0.4f, 0.6f)]
    public void aPieceFallsWithoutHaltingAndLandsAsTheSceneSays(float dip, float flatness) => GameDriver.play(async driver =>
    {
        new SceneObject("Main Camera").add<Camera>();
        var view = Resources.load<SceneObject>("Prefabs/GameScene/LevelView")!.copy().get<LevelView>()!;
        AnimationParameters.Instance.SHAKING_POWER = dip;
        AnimationParameters.Instance.TARGET_SCALE_FIRST_SHAKE = new Vector3(1.1f, flatness, 1);
        var description = LevelSketch.build(9, [LevelSketch.collect(Target.CollectTypes.RED_GEM, 999)], "RYB", "GMP", "YBR", "MPG", "BRY", "PGM", "RYB", "GbP");
        var level = new LevelController(new LoneLevel(description), new Chance(5));
        new SceneObject("Runner").add<LevelRunner>().levelController = level;
        view.initializeView(level);
        level.startLevel();
        await driver.seconds(1);
        var piece = level.levelModel.getCell(1, 0)!.entity!;
        var picture = ((Component)piece.viewComponent!).transform;
        level.commandFlowController.switchEntities(level.levelModel.getCell(1, 7)!, null);
        await driver.until(() => piece.cell!.positionInModel.y > 0, "the fall");

        var (heights, flattest) = (new List<float>(), 1f);
        for (var frame = 0; frame < 60; frame++)
        {
            heights.Add(picture.localPosition.Y);
            flattest = Math.Min(flattest, picture.localScale.Y);
            await driver.frames();
        }

        var way = heights[..(heights.IndexOf(heights.Min()) + 1)];
        Assert.True(way[0] - way[^1] > 2.5f, "it falls three cells");
        Assert.True(way.Zip(way.Skip(1), static (before, after) => before - after).All(static step => step is > 1e-4f and < 0.5f), string.Join(" ", way));
        Assert.Equal(piece.cell!.position.Y + dip, way[^1], 0.01f);
        Assert.Equal(flatness, flattest, 0.01f);
        Assert.Equal((piece.cell.position, Vector3.One), (picture.localPosition, picture.localScale));
    });
}
