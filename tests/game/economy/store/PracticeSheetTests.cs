using SDL;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Economy.Store.Platform;
using Velmora.Game.Economy.Store.Practice;
using Velmora.Tests.Engine;
using Xunit;
using static SDL.SDL3;

namespace Velmora.Tests.Game.Economy.Store;

[Collection(nameof(Alone))]
public sealed class PracticeSheetTests
{
    /// <summary>It comes with all its pictures, and the second half of a double click on a price could meet it before.</summary>
    [Fact]
    public void nobodyBuysWhatTheyHaveNotSeenForAMoment()
    {
        Hint.set(SDL_HINT_VIDEO_DRIVER, "dummy");
        var (seenAt, takesPressesAt) = (double.NaN, double.NaN);
        GameWindow.run(new WindowOptions { width = 640, height = 480 }, new WorldOptions(), world =>
        {
            GameSession.enableUnitTests();
            new SceneObject("Main Camera").add<Camera>();
            PracticeSheet.ask(new StoreProduct(new ProductDefinition("Toolbox", "")), static () => { }, static () => { });
            world.onPhase(FramePhase.EndOfFrame, () =>
            {
                var (sheet, now) = (world.find<PracticeSheet>()!, world.clock.realTime);
                if (double.IsNaN(seenAt) && sheet.get<CanvasGroup>()!.alpha > 0)
                    seenAt = now;
                if (double.IsNaN(takesPressesAt) && sheet.letsPressesIn)
                    takesPressesAt = now;
                if (now > 10 || !double.IsNaN(seenAt + takesPressesAt))
                    world.quit();
            });
        });
        Assert.InRange(takesPressesAt - seenAt, 0.4, 0.6);
    }
}
