using Velmora.Engine;
using Velmora.Game.Settings.Rating;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Game.Settings.Rating;

public sealed class StoreReviewTests
{
    [Theory]
    [InlineData(null, null, "request launch", null)]
    [InlineData("OFFLINE", null, "request", "request review error : OFFLINE")]
    [InlineData(null, "CLOSED", "request launch", "launch review error : CLOSED")]
    public void theSheetIsLaunchedOnlyWhenTheStoreHasOne(string? refusal, string? failure, string steps, string? error)
    {
        using var world = new World();
        var (log, store) = (new List<string>(), new Store(refusal, failure));
        world.log.handler = new LineRecorder(log);
        new RateGameRequesterAndroid(store).requestRateGame();
        world.frame();
        Assert.Equal(steps, string.Join(' ', store.steps));
        Assert.Equal(error != null, log.Exists(line => error != null && line.EndsWith(error)));
    }

    private sealed class Store(string? refusal, string? failure) : IReviewManager
    {
        public readonly List<string> steps = [];

        public Task<string?> requestReviewFlow() => take("request", refusal);

        public Task<string?> launchReviewFlow() => take("launch", failure);

        private Task<string?> take(string step, string? error)
        {
            steps.Add(step);
            return Task.FromResult(error);
        }
    }
}
