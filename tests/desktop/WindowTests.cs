using SDL;
using Velmora.Desktop;
using Velmora.Engine;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Rooms.Scene;
using Velmora.Tests.Engine;
using Xunit;
using static SDL.SDL3;

namespace Velmora.Tests.Desktop;

/// <summary>The whole game in a window, where pictures are read while it goes on.</summary>
[Collection(nameof(Long))]
public sealed class WindowTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("window").FullName;
    private readonly SortedSet<string> _waits = [];
    private string _click = "the start";
    private Exception? _failure;

    public void Dispose() => Directory.Delete(_folder, true);

    /// <summary>What a click leads to has been asked for before, and read by then.</summary>
    [Fact]
    public void whoeverTakesTheirTimeWaitsForNoPicture() => OwnProcess.run(walk);

    private void walk()
    {
        Hint.set(SDL_HINT_VIDEO_DRIVER, "dummy");
        Hint.set(SDL_HINT_AUDIO_DRIVER, "dummy");
        GameWindow.run(new WindowOptions { width = 640, height = 480 },
            new WorldOptions { dataFolder = _folder, cacheFolder = Path.Combine(_folder, "cache"), isThrownAway = true }, world =>
            {
                world.settings.setInt(RoomStory.SETTING, 0);
                world.settings.setInt(TutorialManager.ENABLED_SETTING, 0);
                DesktopGame.start(world);
                world.onPhase(FramePhase.EndOfFrame, () =>
                {
                    if (Velmora.Engine.Drawing.current.latePictures > 0)
                        _waits.Add(_click);
                });
                play(GameDriver.beside(world)).forget();
            });
        Assert.Null(_failure);
        Assert.Empty(_waits);
    }

    private async Task play(GameDriver game)
    {
        try
        {
            await RoomGame.enterRoom(game);
            await enterLevel();
            await click("Gear", "LeaveLevel");
            await enterLevel();
            RoomGame.level.levelHistory.setMovesCount(1);
            await RoomGame.swipe(game);
            await click("PreFailPopup/Panel/Close", "FailLevelPopup/Panel/Close");
            await game.seconds(1);
        }
        catch (Exception failure)
        {
            _failure = failure;
        }
        game.world.quit();

        async Task enterLevel()
        {
            await click("RoomHud/Play/Body", "StartLevel");
            await game.shown("LevelView");
            await game.gone("SceneTransitionScreen");
            await RoomGame.rest(game);
        }

        async Task click(params string[] buttons)
        {
            foreach (var button in buttons)
            {
                await game.until(() => game.reachable(button) != null, button);
                await game.seconds(1);
                await game.until(() => !game.world.loop.hasPendingWork, "what has been asked for");
                _click = button;
                await game.tap(game.reachable(button)!);
            }
        }
    }
}
