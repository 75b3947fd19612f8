/*
 * Checks that a scene still loads when an asset source is removed while the loader is waiting for
 * its answer.
 */
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Format;

public sealed class SourceChangeTests
{
    [Fact]
    public void aSceneLoadsAlthoughAPackageLeavesWhileItIsRead() => GameDriver.play(async game =>
    {
        var package = new SlowPackage();
        Resources.addSource(package);
        var loading = SceneSwitcher.load("Scenes/Tests/Level", isHeld: true);
        Assert.True(package.isAsked.Wait(TimeSpan.FromMinutes(1)));
        // Removed between the two signals: isAsked proves the loader is inside describe, and
        // mayAnswer lets it return only afterwards. The waits end after a minute, so a failure
        // can't hang the run.
        Resources.removeSource(package);
        package.mayAnswer.Set();
        await game.until(() => loading.isReady, "the scene");
    });

    private sealed class SlowPackage : IAssetSource
    {
        public readonly ManualResetEventSlim isAsked = new(), mayAnswer = new();

        public Stream? open(string path, string extension) => null;

        public IEnumerable<string> list(string extension) => [];

        public AssetNode? describe(string path)
        {
            isAsked.Set();
            mayAnswer.Wait(TimeSpan.FromMinutes(1));
            return null;
        }
    }
}
