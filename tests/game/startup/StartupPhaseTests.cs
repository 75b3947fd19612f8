using Velmora.Engine;
using Velmora.Game.Startup;
using Xunit;

namespace Velmora.Tests.Game.Startup;

public class StartupPhaseTests
{
    [Fact]
    public void runsByNumberAndNamesTheStepThatFails()
    {
        using var world = new World();
        var log = new List<string>();
        world.log.onLogged += (message, _, _) => log.Add(message);
        var ran = new List<int>();
        var phase = new StartupPhase("test")
        {
            { 7, () => ran.Add(7) },
            { 2, () => ran.Add(2) },
            { 9, static () => throw new InvalidOperationException("no door") },
            { 12, () => ran.Add(12) },
        };
        Assert.Throws<InvalidOperationException>(phase.run);
        Assert.Equal([2, 7], ran);
        Assert.Contains(log, static line => line.Contains("step 9") && line.Contains("no door"));
    }
}
