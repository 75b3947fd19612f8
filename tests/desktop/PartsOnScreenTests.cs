using Velmora.Engine;
using Xunit;
using static Velmora.Tests.Desktop.RoomGame;

namespace Velmora.Tests.Desktop;

/// <summary>The real screens look the same whether they are drawn as a whole or only where something has changed.</summary>
[Collection(nameof(Long))]
public class PartsOnScreenTests
{
    /// <summary>A number that shares nothing with the lengths of animations.</summary>
    private const int FRAMES_BETWEEN = 7;

    [Fact]
    public void nothingIsLeftBehind()
    {
        using var faults = new Faults();
        play(null, async game =>
        {
            faults.at = "room";
            await game.seconds(3);
            faults.at = "shop";
            await game.tap("CrystalsMeter/Body/Add");
            await game.seconds(3);
            await game.press(Key.Escape);
            faults.at = "level";
            await enterLevel(game);
            for (var i = 0; i < 3; i++)
            {
                await rest(game);
                swap();
                await game.seconds(2);
            }
            faults.at = "settings";
            await leave(game);
            await game.seconds(1);
        }, onStarted: faults.watch);
        Assert.Empty(faults.found);
        Assert.True(faults.still > 0);
    }

    private sealed class Faults : IDisposable
    {
        private PartsCheck? _check;
        private int _frame;

        internal string at = "lobby";
        internal readonly List<string> found = [];
        internal int still;

        internal void watch(GameDriver game)
        {
            Screen.resize(480, 360);
            _check = new PartsCheck();
            game.world.onPhase(FramePhase.Draw, look);
        }

        public void Dispose() => _check?.Dispose();

        private void look()
        {
            if (_frame++ % FRAMES_BETWEEN > 0)
                return;
            var wrong = _check!.draw();
            if (wrong > 0)
                found.Add($"{at}, frame {_frame}: {wrong} pixels");
            still += _check.drawn == 0 ? 1 : 0;
        }
    }
}
