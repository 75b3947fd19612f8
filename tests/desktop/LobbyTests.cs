using Velmora.Desktop;
using Velmora.Engine;
using Velmora.Game.App.Scenes;
using Xunit;

namespace Velmora.Tests.Desktop;

public class LobbyTests
{
    [Fact]
    public void aNewPlayerAcceptsTheTermsAndPlays() => GameDriver.play(async game =>
    {
        if (System.Environment.GetEnvironmentVariable("SHOT") is { } size)
        {
            var wh = size.Split('x').Select(int.Parse).ToArray();
            Screen.resize(wh[0], wh[1]);
            DesktopGame.start(game.world);
            await game.shown("Accept");
            await game.seconds(0.5f);
            game.savePicture("/tmp/shot_terms.png", wh[0], wh[1]);
            await game.tap("Accept");
            for (var i = 0; i < 14; i++)
            {
                await game.seconds(0.4f);
                game.savePicture($"/tmp/shot_{i:00}.png", wh[0], wh[1]);
            }
            return;
        }
        DesktopGame.start(game.world);
        await game.tap("Accept");
        await game.shown("Play");
        await game.seconds(2);
        await game.tap("Play");
        await game.until(static () => SceneSwitcher.current == nameof(Scenes.RoomScene), "the room");
    });
}
