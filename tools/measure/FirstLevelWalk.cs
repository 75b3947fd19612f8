using Velmora.Game.Level.Scene;

namespace Velmora.Tools.Measure;

/// <summary>Clicks its way from a first start through the porch's story into a level, says so, and stays there to be looked at.</summary>
internal sealed class FirstLevelWalk : Measurement
{
    private const double PATIENCE = 180;

    /// <summary>What is clicked as soon as it can be, the first before the others.</summary>
    private static readonly string[] _clicks = ["Accept", "TouchZone", "Apply", "Pick", "StartLevel", "Play", "Play/Body", "BoxButton/Buy"];

    protected override async Task walk(GameDriver game)
    {
        while (game.world.find<GameManager>()?.levelController is not { isFullyGenerated: true })
        {
            if (game.world.clock.realTime > PATIENCE)
                throw new DriverFailure("A new player does not get into a level.");
            await step(game);
            await game.seconds(0.3f);
        }
        await game.gone("SceneTransitionScreen", 30);
        isGood = true;
        Console.WriteLine("in a level");
        await Delay.until(() => game.world.isQuitRequested);
    }

    private static async Task step(GameDriver game)
    {
        if (game.reachable("PlayerNamePopup/Panel/Body/Name") is { } name)
        {
            await game.tap(game.find("Avatars").transform.child(0).sceneObject);
            await game.tap(name);
            await game.type("Mirra");
            await game.tap("Confirm");
        }
        else if (_clicks.Select(game.reachable).FirstOrDefault(static target => target != null) is { } next)
            await game.tap(game.placeOf(next));
    }
}
