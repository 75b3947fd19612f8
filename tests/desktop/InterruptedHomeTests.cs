using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Desktop;

/// <summary>A sample; "home" of tools/reliability does the same for all rooms.</summary>
[Collection(nameof(Long))]
public class InterruptedHomeTests
{
    [Fact]
    public void aQuitAfterEveryStepOnThePorchEndsWithTheSameHomeAndPurse()
    {
        var restless = new HomeRun([]);

        Assert.Equal(new HomeRun([]).play(quitsAfterEachStep: false), restless.play(quitsAfterEachStep: true));
        Assert.InRange(restless.starts, 14, 18);
    }
}
