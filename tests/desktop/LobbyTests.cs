using Velmora.Desktop;
using Velmora.Engine;
using Velmora.Game.App.Scenes;
using Velmora.Game.Ui.Binding;
using Xunit;

namespace Velmora.Tests.Desktop;

public class LobbyTests
{
    [Fact]
    public void aNewPlayerAcceptsTheTermsAndPlays() => GameDriver.play(async game =>
    {
        DesktopGame.start(game.world);
        await game.tap("Accept");
        await game.shown("Play");
        await game.gone("SceneTransitionScreen");
        await game.seconds(1.5f);
        Assert.True(Model.instance.getValue<bool>("scenes.lobbyScene"));

        await game.tap("Play");
        await game.until(static () => SceneSwitcher.current == nameof(Scenes.RoomScene), "the room");
        await game.until(static () => Model.instance.getValue<bool>("scenes.roomScene"), "the room to be current");
    });
}
