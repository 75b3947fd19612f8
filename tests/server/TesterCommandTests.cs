using System.Diagnostics;
using Newtonsoft.Json.Linq;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Json;
using Velmora.Game.Debug.Requests;
using Velmora.Game.Match3.Model;
using Velmora.Game.Net.Transport;
using Velmora.Host;
using Velmora.Server;
using Velmora.Spare.Content;
using Velmora.Tests.Server.Clubs;
using Xunit;
using static Velmora.Game.Net.Transport.ClientServerAPICodes;

namespace Velmora.Tests.Server;

/// <summary>What only the devices that a server names as testers may do.</summary>
public sealed class TesterCommandTests
{
    [Theory]
    [InlineData("Tess", StatusCode.SUCCESS, 3, 9)]
    [InlineData("Paul", StatusCode.PERMISSION_DENIED, 0, 1)]
    public void onlyATesterChoosesCohortAndDayAndMakesUpPlayers(string name, StatusCode expected, int cohort, int day)
    {
        using var server = new GameServer(new ServerOptions { testerDevices = ["secret-device-of-Tess"] });
        var (guest, other) = (new Guest(server, name), new Guest(server, "Olga"));

        Assert.Equal(expected, statusOf("setCohort", new { cohort = 3 }));
        Assert.Equal(expected, statusOf("setFCD", new { fcd = 9 }));
        Assert.Equal(expected, statusOf("createUser", new { deviceId = APIUtils.generateDeviceId() }));
        Assert.Equal(StatusCode.PERMISSION_DENIED, statusOf("getUserData", new { other.deviceId }));
        var data = guest.ask("getUserData")["data"]!;
        Assert.Equal((cohort, day, name == "Tess"), ((int)data["cohort"]!, (int)data["fcd"]!, (bool)data["magicUser"]!));

        StatusCode statusOf(string command, object members) => (StatusCode)(int)guest.ask(command, members)["status_code"]!;
    }

    [Theory]
    [InlineData("Tess", StatusCode.SUCCESS)]
    [InlineData("Paul", StatusCode.PERMISSION_DENIED)]
    public void whatATesterWritesReachesEveryGame(string name, StatusCode expected)
    {
        var folder = Directory.CreateTempSubdirectory("velmora").FullName;
        using var server = new GameServer(new ServerOptions { dataFolder = folder, testerDevices = ["secret-device-of-Tess"] });
        var (guest, other) = (new Guest(server, name), new Guest(server, "Olga"));
        var (field, texts) = (JsonMapper.read<LevelContainerVO>(HostContentTests.describeLevel(7, 1)).data!,
            new Dictionary<SystemLanguage, string> { [SystemLanguage.English] = "Hello", [SystemLanguage.Russian] = "Привет" });

        Assert.Equal(expected, guest.send(new UploadLevelCommand(7, 3, field, false)));
        Assert.Equal(expected, guest.send(new UpsertLocalizationKeyCommand("a.greeting", "rooms", texts)));
        Assert.Equal(expected, guest.send(new CreateAssetCommand(AssetTypes.ROOM, "attic")));
        Assert.Equal(expected, guest.send(new UploadAssetCommand(1, AssetTypes.ROOM, "attic", new AssetMetadata { tb = 4 })));
        Assert.Equal(expected, guest.send(new SendUsedLocalizationKeysCommand("rooms", ["a.greeting"])));

        var (level, configs) = (other.ask("getLevel", new { level = 7 }),
            JsonMapper.read<GetConfigsCommand.Response>(other.ask("getConfigs")).data?.configs ?? []);
        if (expected == StatusCode.SUCCESS)
        {
            Assert.Equal(3, (int)level["data"]!["version"]!);
            Assert.Equal("Привет", configs.OfType<LocalizationConfig>().Single().getString(SystemLanguage.Russian, "a.greeting"));
            Assert.Equal((1, "attic", 4), configs.OfType<AssetsConfig>().Single().getAsset(1) is { } attic
                ? (attic.version, attic.name, attic.metadata.totalBoxes)
                : default);
            Assert.Contains(other.heard, static text => text.Contains("levelsUpdated"));
            Assert.Equal(StatusCode.INVALID_DATA, guest.send(new UploadLevelCommand(7, 4, new LevelVO(), false)));
            Assert.Equal(StatusCode.INVALID_DATA, guest.send(new UploadAssetCommand(2, AssetTypes.ROOM, "attic", new AssetMetadata())));
        }
        else
            Assert.Equal((StatusCode.DATA_NOT_FOUND, 0), ((StatusCode)(int)level["status_code"]!, configs.Count));
        Directory.Delete(folder, true);
    }

    [Fact]
    public void overHttpALevelIsTakenOnlyFromWhoHasSignedIn()
    {
        var folder = Directory.CreateTempSubdirectory("velmora").FullName;
        var field = JsonMapper.read<LevelContainerVO>(HostContentTests.describeLevel(7, 1)).data!;
        using var server =
            new GameServer(new ServerOptions { dataFolder = folder, testers = new Dictionary<string, string> { ["tess"] = "word" } });
        Assert.Null(upload("invalid"));
        Assert.Contains("\"status_code\":0", upload(server.signIn("tess", "word")!));
        Directory.Delete(folder, true);

        string? upload(string token) => server.answerWeb("uploadLevel", new JObject
        {
            ["c"] = "uploadLevel", ["t"] = 1, ["s"] = ClientServerUtils.sign(1, ""), ["token"] = token,
            ["data"] = JObject.Parse(JsonMapper.write(new UploadLevelCommand(7, 3, field, false))),
        }.ToString());
    }

    /// <summary>A list of all texts is longer than whatever a game sends.</summary>
    [Fact]
    public void onlyWhatTestersAloneSendMayBeLongAndOnlyFromThem()
    {
        using var server = new GameServer(new ServerOptions
        {
            testerDevices = ["secret-device-of-Tess"], testers = new Dictionary<string, string> { ["tess"] = "word" },
        });
        var (tess, paul) = (new Guest(server, "Tess"), new Guest(server, "Paul"));
        var list = new SendUsedLocalizationKeysCommand("rooms", Enumerable.Range(0, 10_000).Select(static key => $"a.text-{key}"));

        Assert.Equal((StatusCode.SUCCESS, StatusCode.INVALID_DATA), (tess.send(list), paul.send(list)));
        Assert.Equal((StatusCode.SUCCESS, StatusCode.INVALID_DATA), (post(server.signIn("tess", "word")!), post("invalid")));
        Assert.Equal(StatusCode.INVALID_DATA, (StatusCode)(int)tess.ask("findGroups", new { list.usedKeys })["status_code"]!);

        StatusCode post(string token) => (StatusCode)(int)JObject.Parse(server.answerWeb(list.getCommandName(), new JObject
        {
            ["data"] = JObject.Parse(JsonMapper.write(list)), ["t"] = 1, ["s"] = ClientServerUtils.sign(1, ""), ["token"] = token,
        }.ToString())!)["status_code"]!;
    }

    /// <summary>The line of those who guess moves slowly, and has room for whoever knows the word.</summary>
    [Fact]
    public async Task passwordsAreGuessedSlowlyAndNobodyIsLockedOut()
    {
        using var server = new GameServer(new ServerOptions
        {
            testers = new Dictionary<string, string> { ["tess"] = "word" }, testerDevices = ["known"],
        })
        {
            passwordGate = new PasswordLine().pass,
        };
        using var leave = new CancellationTokenSource();
        var watch = Stopwatch.StartNew();
        var gone = Enumerable.Range(0, 200).Select(number => login("guessed", leave.Token, $"{number}")).ToList();
        await leave.CancelAsync();
        await Task.WhenAll(gone);
        List<Task<StatusCode>> guesses = [];
        var isFirst = false;
        // Where the machine stops for a moment those in the line may be through, but not each time.
        for (var tries = 0; tries < 5 && !isFirst; tries++)
        {
            await Task.WhenAll(guesses);
            guesses = [.. Enumerable.Range(0, 10).Select(number => login("guessed", default, $"{number}"))];
            // Nobody takes more than one place.
            Assert.Equal(StatusCode.PERMISSION_DENIED, await login("guessed", default, "9"));
            // Whoever the settings name as a tester doesn't stand in the line.
            Assert.Equal(StatusCode.SUCCESS, await login("word", default, "known"));
            isFirst = !guesses.Exists(static guess => guess.IsCompleted);
        }
        Assert.True(isFirst);
        Assert.Equal(StatusCode.SUCCESS, await login("word", default));
        Assert.InRange(watch.Elapsed.TotalSeconds, 0.9, 15);
        await Task.WhenAll(guesses);
        Assert.Equal(StatusCode.SUCCESS, await login("word", default));

        async Task<StatusCode> login(string word, CancellationToken token, string device = "d") => (StatusCode)(int)JObject.Parse(await server.answerAsync(
            new ServerConnection(device, static _ => { }), new JObject
            {
                ["c"] = "login", ["t"] = 1, ["s"] = ClientServerUtils.sign(1, ""), ["u"] = "u",
                ["data"] = new JObject { ["login"] = "tess", ["pass"] = word },
            }.ToString(), token))["status_code"]!;
    }

    [Fact]
    public void aLineOfTheConsoleThatFailsSaysSoAndTheHostGoesOn()
    {
        using var server = new GameServer(new ServerOptions());
        var paul = new Guest(server, "Paul");
        var (id, console) = ((string)paul.ask("getUserData")["data"]!["shortUserId"]!, new StringWriter());
        // As a store behaves that is locked, or on a full disk.
        server.database.run("PRAGMA query_only = ON");
        ConsoleLine.run(server, $"reset {id}", console);
        ConsoleLine.run(server, $"mail {id} Hello", console);
        Assert.Equal(2, console.ToString().Split('\n').Count(static line => line.StartsWith("That failed", StringComparison.Ordinal)));
        server.database.run("PRAGMA query_only = OFF");
        ConsoleLine.run(server, $"mail {id} Hello", console);
        Assert.EndsWith("Sent.", console.ToString().Trim());
    }

    /// <summary>Started with "nohup", its words go to a file, and what is typed can't be read.</summary>
    [Fact]
    public void neitherAFullDiskNorAMissingConsoleEndsTheHost() => OwnProcess.run(static () =>
    {
        using var server = new GameServer(new ServerOptions());
        var disk = new FullDisk();
        Console.SetError(disk);
        Assert.True(ConsoleLine.runAll(server, new StringReader("mail\nmail\n\n"), disk));
        Assert.False(ConsoleLine.runAll(server, new NoConsole(), disk));
        Assert.Equal(6, (int)new Guest(server, "Paul").ask("whatNobodyKnows")["status_code"]!);
    });

    [Theory]
    [InlineData("1.1.9", true)]
    [InlineData("1.2.0", false)]
    [InlineData("1.10.0", false)]
    public void onlyGamesBelowTheLowestVersionMustUpdate(string version, bool mustUpdate)
    {
        using var server = new GameServer(new ServerOptions { minimumVersion = new Version(1, 2, 0) });
        Assert.Equal(mustUpdate,
            (bool)new Guest(server, "Paul").ask("getUserData", new { appVersion = version })["data"]!["appllicationUpdate"]!);
    }

    [Fact]
    public void theHostHasOnePlayerBeginAnewOnce()
    {
        using var server = new GameServer(new ServerOptions());
        var (paul, olga) = (new Guest(server, "Paul"), new Guest(server, "Olga"));
        var id = (string)paul.ask("getUserData")["data"]!["shortUserId"]!;
        var console = new StringWriter();

        Assert.False(ResetLine.tryRun(server, "resetAll", console));
        Assert.True(ResetLine.tryRun(server, "reset", console));
        Assert.True(ResetLine.tryRun(server, "reset nobody", console));
        Assert.Equal((StatusCode.SUCCESS, StatusCode.SUCCESS), (login(paul), login(olga)));

        Assert.True(ResetLine.tryRun(server, $"reset {id.ToLowerInvariant()}", console));
        Assert.Equal((StatusCode.RESET_USER, StatusCode.SUCCESS), (login(paul), login(olga)));
        paul.ask("uploadUserData", new { userData = new { currentLevel = 1 }, forceUpdate = true });
        Assert.Equal(StatusCode.SUCCESS, login(paul));

        static StatusCode login(Guest guest) => (StatusCode)(int)guest.ask("getUserData")["status_code"]!;
    }

    [Theory]
    [InlineData(null, "")]
    [InlineData("""{"1.2.0": "A new room", "1.1.0": "Frogs"}""", "1.2.0=A new room;1.1.0=Frogs")]
    [InlineData("""{"tess": ""}""", null)]
    [InlineData("""{"tess": null}""", null)]
    [InlineData("tess:secret", null)]
    [InlineData("null", null)]
    public void aHostRefusesATableThatItCannotReadWithoutRepeatingIt(string? text, string? expected)
    {
        var variable = $"VELMORA_TABLE_{Guid.NewGuid():N}";
        Environment.SetEnvironmentVariable(variable, text);
        if (expected != null)
            Assert.Equal(expected, string.Join(';', TextTable.read(variable).Select(static one => $"{one.Key}={one.Value}")));
        else
            Assert.DoesNotContain("secret", Assert.Throws<FormatException>(() => TextTable.read(variable)).ToString());
    }

    [Theory]
    [InlineData("Paul", "Back soon", true)]
    [InlineData("Paul", "", false)]
    [InlineData("Tess", "Back soon", false)]
    public void maintenanceSendsAllButTestersAway(string name, string message, bool isTold)
    {
        using var server = new GameServer(new ServerOptions { testerDevices = ["secret-device-of-Tess"], maintenanceMessage = message });
        var guest = new Guest(server, name);
        server.lookAtWhatIsDue();
        Assert.Equal(isTold, guest.heard.Exists(static text => text.Contains("\"maintenance\"") && text.Contains("\"isActive\":true")));
    }

    private sealed class FullDisk : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("No space left on device");
    }

    private sealed class NoConsole : TextReader
    {
        public override string ReadLine() => throw new UnauthorizedAccessException("Bad file descriptor");
    }
}
