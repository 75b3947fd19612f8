/*
 * Checks how a game server takes up content files laid over the built-in ones, both while it runs
 * and when it starts. A test writes JSON into the content folder with write, lets a host see it
 * through start or lookForNewContent, then compares what the host serves with the errors or lines
 * that _game collected. Hosts of one test share a data folder, so disposing one and starting
 * another stands for a restart.
 */
using Newtonsoft.Json.Linq;
using Velmora.Game.Account.Levels;
using Velmora.Game.Content;
using Velmora.Game.Core.Json;
using Velmora.Game.Events;
using Velmora.Server;
using Velmora.Server.Events;
using Velmora.Tests.Game.Content;
using Xunit;

namespace Velmora.Tests.Server;

/// <summary>Somebody changes the content of a running host, and makes mistakes.</summary>
public sealed class HostContentTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so no files or errors carry over from one
    /// case to the next.
    /// </summary>
    private readonly TestGame _game = new();

    private string store => Path.Combine(_game.dataFolder, "host");

    /// <summary>The first level of the game under another number and version.</summary>
    public static string describeLevel(int number, int version, int timestamp = 0)
    {
        var level = JObject.Parse(BuiltInContent.readText("Data/Levels/1")!);
        (level["level"], level["version"], level["timestamp"]) = (number, version, timestamp);
        // The theory below replaces pieces such as "level":1, literally, so this text must have no
        // spaces after its colons. Otherwise Replace would change nothing and version 103 would
        // count as good.
        return JsonMapper.write(level);
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("\"countOfMoves\":15", "\"countOfMoves\":0", "it has no moves")]
    [InlineData("\"level\":1,", "\"level\":2,", "This is level 2")]
    [InlineData("\"data\"", "\"date\"", "It describes no level")]
    [InlineData("\"version\"", "\"vision\"", "It names no version")]
    public void aLevelThatGamesWouldRefuseIsNamedAndTheLastGoodOneCountsAlsoAfterARestart(string right, string wrong, string fault)
    {
        write("Levels/1.json", describeLevel(1, 102));
        // A host has to see version 102 before the next line overwrites the file, because
        // afterwards only what that host kept can bring 102 back.
        start().Dispose();
        write("Levels/1.json", describeLevel(1, 103).Replace(right, wrong));
        // The second pass starts on what the first left behind, which shows that refusing a file
        // does not cost the good level.
        for (var starts = 0; starts < 2; starts++)
        {
            using var host = start();
            var pushes = new List<string>();
            host.connect(new ServerConnection("d", pushes.Add));
            host.lookForNewContent();
            Assert.Equal(102, host.content.findLevel(1)!.version);
            Assert.Empty(pushes);
            // The start and lookForNewContent both meet the faulty file, yet one error is
            // expected. Taking the errors also empties the list, or the second pass would find
            // two.
            Assert.Contains(fault, Assert.Single(_game.takeErrors()));
        }
        write("Levels/1.json", describeLevel(1, 104));
        using var mended = start();
        Assert.Equal(104, mended.content.findLevel(1)!.version);
    }

    [Fact]
    public void specialLevelsMoveOnlyToWhereThereAreSome()
    {
        using var host = start();
        var config = JObject.Parse(BuiltInContent.readText("Data/Configs/levels")!);
        (config["version"], config["specialLevelFrom"], config["specialLevelTo"]) = (900, 6001, 6002);
        write("Configs/levels.json", config.ToString());
        write("Levels/6001.json", describeLevel(6001, 1));
        host.lookForNewContent();
        Assert.Equal(5001, host.content.findConfig<LevelsConfig>()!.specialLevelFrom);
        Assert.Contains("there is no special level 6002", Assert.Single(_game.takeErrors()));

        write("Levels/6002.json", describeLevel(6002, 1));
        // The configuration is not written again: the arrival of level 6002 alone must make the
        // host accept the version it refused before.
        host.lookForNewContent();
        Assert.Equal(6001, host.content.findConfig<LevelsConfig>()!.specialLevelFrom);
    }

    /// <summary>A running game knows a configuration by its version.</summary>
    [Fact]
    public void aConfigurationThatWasChangedWithoutANewVersionIsNamedOnce()
    {
        using var host = start();
        change(900, 50);
        change(901, 60);
        Assert.DoesNotContain(_game.lines, isWarning);
        // The price goes from 60 to 70 under the same version 901, which earns the one warning.
        // Repeating the same text adds none, and neither does 902, as its number is new.
        change(901, 70);
        change(901, 70);
        change(902, 80);
        Assert.Single(_game.lines, isWarning);

        void change(int version, int price)
        {
            var economy = JObject.Parse(BuiltInContent.readText("Data/Configs/economy")!);
            (economy["version"], economy["livesBooster"]) = (version, price);
            write("Configs/economy.json", economy.ToString());
            host.lookForNewContent();
        }

        static bool isWarning(string line) => line.Contains("economy.json has changed, but not its \"version\"");
    }

    [Fact]
    public void anEventFileThatHasBecomeFaultyIsNamedAtOnceAndCountsAsItWasAlsoAfterARestart()
    {
        const string FILE = "Server/Events/StarRush.json";
        // Built-in texts are read without their extension, so the last five characters, ".json",
        // are cut off.
        var plan = JObject.Parse(BuiltInContent.readText("Data/" + FILE[..^5])!);
        plan["heatSize"] = 42;
        write(FILE, plan.ToString());
        using (var host = start())
        {
            host.lookForNewContent();
            // A text where heatSize needs a number makes the plan unreadable. The second look at
            // the unchanged file must not report it again.
            write(FILE, plan.ToString().Replace("42", "\"many\""));
            host.lookForNewContent();
            host.lookForNewContent();
            Assert.Contains("StarRush.json", Assert.Single(_game.takeErrors()));
        }
        for (var starts = 0; starts < 2; starts++)
        {
            using var host = start();
            Assert.Equal(42, host.calendar.readPlan(EventRules.all.Single(static rules => rules.type == GameEventType.StarRush))!.heatSize);
        }
        // Drops whatever the two restarts reported; only the plan they use is checked.
        _game.takeErrors();
    }

    private GameServer start() => new(new ServerOptions
    {
        dataFolder = store, contentFolder = Path.Combine(BuiltInContent.root, "Data"), signSalt = "salt",
    });

    /// <summary>
    /// The path is relative to the content folder and mirrors the built-in one, so "Levels/1.json"
    /// stands in for "Data/Levels/1".
    /// </summary>
    private void write(string path, string text)
    {
        var file = Path.Combine(store, "content", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
