using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Tools.Reliability;

/// <summary>A sample of the long runs, which have a command of their own.</summary>
public class ReliabilityTests
{
    [Theory]
    [InlineData(2, 1)]
    [InlineData(3, 2)]
    public void aBadLineLosesNothing(ulong seed, int devices)
    {
        using var run = new NetworkRun(seed, devices);
        Assert.Null(run.play(25));
    }

    [Fact]
    public void aKilledGameComesBackWhereItWas()
    {
        using var run = new KillRun(1);
        Assert.Null(run.kill(2));
    }
}
