/*
 * Sets up what the flight tests share: a camera, a copy of the level view prefab without a started
 * level, and a FlyTargetsView whose goal icons are made up here. Tests enter through play, which
 * builds the stage inside a running GameDriver and hands it to the story. Ended flights land in
 * reports, in the order in which they are announced.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.View.Flights;

namespace Velmora.Tests.Game.Match3.View.Flights;

/// <summary>A field without a level, with three icons and a counter of moves beside it.</summary>
internal sealed class FlightStage
{
    public static readonly Vector3 moves = new(-6, 4, 0);

    private FlightStage(GameDriver game)
    {
        this.game = game;
        new SceneObject("Main Camera").add<Camera>();
        field = Resources.load<SceneObject>("Prefabs/GameScene/LevelView")!.copy();
        view = LevelFlyTargetViewHolder.flyTargetsView!;
        view.getGoalTarget = static index =>
        {
            var icon = new SceneObject("Icon");
            // Index 1 gives the sprite entity_12 and the place (-6, 1, 0), the pair that a test
            // expects for the yellow gem.
            icon.add<Image>().sprite = Sprites.load("Textures/GameField/Entities/entity_1" + (index + 1));
            icon.transform.position = iconAt(index);
            return icon.transform;
        };
        view.GetLeftPanelMovesPosition = static () => moves;
        view.TargetFlyEnded += (index, name) => reports.Add((index, name));
        view.setupTargetData();
    }

    public GameDriver game { get; }

    public SceneObject field { get; }

    public FlyTargetsView view { get; }

    public List<(int index, string name)> reports { get; } = [];

    /// <summary>
    /// The isFlying filter matters because an item that has arrived stays active for a while, until
    /// its sparks have faded.
    /// </summary>
    public List<FlyTarget> flying => game.world.findAll<FlyTarget>().FindAll(static item => item.isFlying);

    public static void play(Func<FlightStage, Task> story) => GameDriver.play(game => story(new FlightStage(game)));

    public static Vector3 iconAt(int index) => new(-6, 2 - index, 0);

    public static Target collect(Target.CollectTypes goal) => new() { type = Target.Types.COLLECT, collectGoal = goal };

    public static void assertNear(Vector3 expected, Vector3 actual, float within = 0.02f) =>
        Xunit.Assert.True(Vector3.Distance(expected, actual) <= within, $"{actual} is not at {expected}");

    /// <summary>Waits for something, and says how many seconds of the game that took.</summary>
    public async Task<double> timeUntil(Func<bool> condition)
    {
        var start = game.world.clock.time;
        await game.until(condition, "the end of a flight");
        return game.world.clock.time - start;
    }
}
