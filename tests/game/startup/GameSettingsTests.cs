using Velmora.Engine;
using Velmora.Game.Startup;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Game.Startup;

public sealed class GameSettingsTests
{
    /// <summary>Players send the log to the support, and whoever has the salt can speak for any game on that host.</summary>
    [Theory]
    [InlineData("""{"keys": {"signSalt": 12345secret}}""", "keys.signSalt")]
    [InlineData("""{"keys": "12345secret"}""", "keys")]
    [InlineData("{\n\"keys\": {\"signSalt\": \"12345secret}}", "line 2")]
    public void aSlipInTheSettingsIsNamedWithoutTheKeys(string settings, string place)
    {
        using var world = new World();
        var lines = new List<string>();
        world.log.handler = new LineRecorder(lines);
        var folder = Directory.CreateTempSubdirectory("velmora").FullName;
        File.WriteAllText(Path.Combine(folder, GameSettings.FILE), settings);
        Assert.Equal("", GameSettings.load(folder).keys.signSalt);
        Directory.Delete(folder, true);
        Assert.Contains(place, Assert.Single(lines));
        Assert.DoesNotContain("12345", lines[0]);
    }
}
