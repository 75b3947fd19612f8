using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.View;
using Velmora.Game.Match3.View.Effects;
using Velmora.Game.Match3.View.Pieces;
using Velmora.Tests.Game.Match3.Engine;

namespace Velmora.Tests.Game.Match3.View.Effects;

/// <summary>A full field in the game's own view, whose rules stand still unless a test lets them run: what moves is an effect.</summary>
internal sealed record EffectStage(LevelController level, LevelView view, LevelRunner runner)
{
    public GameDriver driver { get; private init; } = null!;

    public EffectCreationHelper effects => view.effectsCreator;

    public IBonusView bonuses => level.bonusView!;

    public static void play(Func<EffectStage, Task> story) => GameDriver.play(async driver =>
    {
        var stage = start() with { driver = driver };
        await driver.seconds(1);
        stage.stopRules();
        await story(stage);
    });

    /// <summary>For a test that runs the frames by hand.</summary>
    public static EffectStage build(World world)
    {
        var stage = start();
        for (var frame = 0; frame < 60; frame++)
            world.frame();
        stage.stopRules();
        return stage;
    }

    public Cell cell(int x, int y) => level.levelModel.getCell((x, y))!;

    public static EntityView pieceOf(Cell cell) => (EntityView)cell.entity!.viewComponent!;

    /// <summary>How far the picture of a cell's piece is off its place.</summary>
    public static Vector3 shiftOf(Cell cell) => pieceOf(cell).transform.localPosition - cell.position;

    /// <summary>Turns a piece into another without any effect.</summary>
    public Cell put(int x, int y, EntityTypes type, int subtype = 0, int hp = 1)
    {
        level.entityPool.modifyEntityTo(cell(x, y).entity!, type, subtype, hp);
        return cell(x, y);
    }

    public Cell put(int x, int y, BonusTypes bonus) => put(x, y, EntityTypes.BONUS, (int)bonus);

    /// <summary>The copies of the pool that are switched on, of one template or of all.</summary>
    public List<Transform> shown(string? template = null)
    {
        var holder = effects.pool.parentObj;
        return [.. Enumerable.Range(0, holder.childCount)
            .Select(holder.child).Where(copy => copy.sceneObject.isActive && (template == null || nameOf(copy) == template))];
    }

    public string shownNames() => string.Join(" ", shown().Select(nameOf).Order());

    /// <summary>Counts without allocating.</summary>
    public int shownCount()
    {
        var count = 0;
        for (var i = 0; i < effects.pool.parentObj.childCount; i++)
            count += effects.pool.parentObj.child(i).sceneObject.isActive ? 1 : 0;
        return count;
    }

    private static EffectStage start()
    {
        new SceneObject("Main Camera").add<Camera>();
        var view = Resources.load<SceneObject>("Prefabs/GameScene/LevelView")!.copy().get<LevelView>()!;
        var description =
            LevelSketch.build(30, [LevelSketch.collect(Target.CollectTypes.RED_GEM, 999)], Enumerable.Repeat("...........", 9).ToArray());
        var level = new LevelController(new LoneLevel(description), new Chance(5));
        var runner = new SceneObject("Runner").add<LevelRunner>();
        runner.levelController = level;
        view.initializeView(level);
        level.startLevel();
        return new EffectStage(level, view, runner);
    }

    private void stopRules()
    {
        runner.enabled = false;
        level.hintManager.hideAllHints();
    }

    private static string nameOf(Transform copy) => copy.sceneObject.name.Replace("(Clone)", "");
}
