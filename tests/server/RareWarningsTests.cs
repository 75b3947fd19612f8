using Velmora.Engine;
using Velmora.Server;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Server;

public sealed class RareWarningsTests
{
    [Fact]
    public void whatAStrangerRepeatsFillsNoLog()
    {
        List<string> lines = [];
        using var world = new World();
        world.log.handler = new LineRecorder(lines);
        var warnings = new RareWarnings();
        for (var i = 0; i < 1000; i++)
        {
            warnings.tell("too long");
            warnings.tell("unknown", $"unknown {i}");
        }
        Assert.Equal(2, lines.Count);
    }
}
