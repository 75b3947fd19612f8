using Velmora.Engine;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Xunit;
using GameScenes = Velmora.Game.App.Scenes.Scenes;

namespace Velmora.Tests.Game.App.Scenes;

public class SceneLoaderTests
{
    [Fact]
    public void aHeldSceneComesWhenItIsLetIn() => GameDriver.play(async game =>
    {
        GameSession.enableUnitTests();
        var session = new SceneObject("session") { survivesSceneChange = true };
        var loader = session.add<SceneLoader>();
        var calls = new List<string>();
        var awaiter = new SceneAwaiter(loader);
        awaiter.awaitScene(GameScenes.Lobby, () => calls.Add("in the lobby"));
        awaiter.awaitScene(GameScenes.RoomScene, () => calls.Add("awaited"));
        loader.onSceneLoaded += scene => calls.Add("loaded " + scene);

        loader.preloadScene(GameScenes.RoomScene, () => calls.Add("complete"));
        await game.frames(20);
        Assert.Equal((GameScenes.Lobby, ""), (loader.currentScene, SceneSwitcher.current));

        // Another scene that comes meanwhile doesn't make it forget the first.
        loader.loadScene(GameScenes.Lobby);
        await game.until(static () => SceneSwitcher.current == "Lobby", "the lobby");
        loader.activatePreloadedScene();
        Assert.Equal(GameScenes.RoomScene, loader.currentScene);
        await game.until(() => calls.Contains("loaded RoomScene"), "the room");
        Assert.Equal(["in the lobby", "loaded Lobby", "complete", "awaited", "loaded RoomScene"], calls);
    });

    [Fact]
    public void whatIsAskedForLastStays() => GameDriver.play(static async game =>
    {
        GameSession.enableUnitTests();
        var loader = new SceneObject("session") { survivesSceneChange = true }.add<SceneLoader>();
        loader.preloadScene(GameScenes.RoomScene, static () => { });
        loader.activatePreloadedScene();
        loader.loadScene(GameScenes.Lobby);
        await game.seconds(2);
        Assert.Equal(("Lobby", GameScenes.Lobby), (SceneSwitcher.current, loader.currentScene));

        loader.activatePreloadedScene();
        await game.until(static () => SceneSwitcher.current == "RoomScene", "the room");
    });
}
