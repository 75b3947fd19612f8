/*
 * Checks how SceneSwitcher loads scenes: at once, held back until activate is called, or not at
 * all when the file is missing. Each test writes its scene files through the fixture, starts a
 * load and runs frames, since loading goes on over frames. Waker records which components were
 * created and destroyed, and in what order.
 */
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Format;

public sealed class SceneTests : IDisposable
{
    /// <summary>
    /// Adds its name when created and the name with a minus when destroyed, so one joined string
    /// shows the order of both.
    /// </summary>
    public sealed class Waker : Component
    {
        public static readonly Shared<List<string>> woken = new(static () => []);
        protected override void onCreated() => woken.value.Add(name);
        protected override void onDestroyed() => woken.value.Add("-" + name);
    }

    private readonly AssetFolderFixture _assets = new();

    public void Dispose() => _assets.Dispose();

    [Fact]
    public void a_scene_comes_in_whole_when_it_is_let_in()
    {
        _assets.write("Scenes/Lobby",
            "<scene><object name='Lobby'><Waker/></object><object name='Session' survives='true'><Waker/></object></scene>");
        _assets.write("Scenes/Room", "<scene><use template='Prefabs/Sofa'/><object name='Off' active='false'><Waker/></object></scene>");
        _assets.write("Prefabs/Sofa", "<object name='Sofa'><Waker/></object>");
        var heard = new List<string>();
        SceneSwitcher.onLoaded += heard.Add;

        Assert.False(SceneSwitcher.load("Scenes/Lobby").isDone);
        _assets.run(3);
        Assert.Equal("Lobby", SceneSwitcher.current);

        var room = SceneSwitcher.load("Scenes/Room", true);
        _assets.run(5);
        // Ready but held: the new scene is loaded, yet its objects aren't found and haven't woken,
        // and the old scene stays.
        Assert.True(room.isReady);
        Assert.False(room.isDone);
        Assert.Null(_assets.world.find<Waker>(true)!.sceneObject.transform.parent);
        Assert.Equal(2, _assets.world.findAll<Waker>(true).Count);
        Assert.Equal("Lobby Session", string.Join(" ", Waker.woken.value));

        room.activate();
        _assets.run();
        Assert.True(room.isDone);
        // Lobby is destroyed before Sofa wakes. Session survives, and Off is missing here because
        // an inactive object isn't woken, though the searches that include inactive ones count it.
        Assert.Equal("Lobby Session -Lobby Sofa", string.Join(" ", Waker.woken.value));
        Assert.Equal(["Session", "Sofa", "Off"], _assets.world.roots.Select(x => x.sceneObject.name));
        Assert.Equal(["Lobby", "Room"], heard);
        Assert.Equal(3, _assets.world.findAll<Waker>(true).Count);
        Assert.Empty(_assets.log);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void a_scene_for_later_waits_for_what_the_player_waits_for_until_it_is_wanted_itself(bool isWanted)
    {
        _assets.write("Scenes/Room", "<scene><object name='Sofa'/></scene>");
        _assets.world.isAwaited = true;
        var room = SceneSwitcher.load("Scenes/Room", true);
        _assets.run(5);
        Assert.False(room.isReady);

        if (isWanted)
            room.activate();
        else
            _assets.world.isAwaited = false;
        _assets.run(3);
        // Both ways let the scene become ready, but only activate lets it in.
        Assert.Equal((true, isWanted), (room.isReady, room.isDone));
    }

    [Fact]
    public void a_scene_that_is_not_there_leaves_the_old_one()
    {
        _assets.write("Scenes/Lobby", "<scene><object name='Lobby'/></scene>");
        SceneSwitcher.load("Scenes/Lobby");
        _assets.run(3);
        // Misspelt on purpose: the load must fault and log one line, with Lobby still current.
        var missing = SceneSwitcher.load("Scenes/Loby");
        _assets.run(3);
        Assert.True(missing.finished.IsFaulted);
        Assert.Equal("Lobby", SceneSwitcher.current);
        Assert.NotNull(_assets.world.find("Lobby"));
        Assert.Single(_assets.log);
    }
}
