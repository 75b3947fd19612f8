using Velmora.Desktop;
using Velmora.Engine;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.App.Startup;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;
using Velmora.Game.Net.Transport;
using Xunit;

namespace Velmora.Tests.Desktop;

public sealed class StartTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("velmora-").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void theRehearsalGetsIntoALevelAndLeavesNothingBehind()
    {
        // What a killed one has left would send the next to another server.
        var scratch = Directory.CreateDirectory(Path.Combine(_folder, "rehearsal")).FullName;
        File.WriteAllText(Path.Combine(scratch, GameSettings.FILE), "not what it should be");
        var rehearsal = new Rehearsal();
        rehearsal.run(scratch);
        Assert.Null(rehearsal.fault);
        Assert.Empty(Directory.GetFileSystemEntries(_folder));
    }

    [Fact]
    public void aRehearsalThatFailsHoldsNobodyUp()
    {
        var taken = Path.Combine(_folder, "file");
        File.WriteAllText(taken, "");
        var rehearsal = new Rehearsal();
        rehearsal.run(Path.Combine(taken, "rehearsal"));
        Assert.NotNull(rehearsal.fault);
        Assert.True(rehearsal.isLoaded);
    }

    [Theory]
    [InlineData("", "", "")]
    [InlineData("https://a.test/terms", "https://a.test/privacy", "https://a.test/terms https://a.test/privacy")]
    [InlineData("https://a.test/terms", "", "https://a.test/terms")]
    [InlineData("file:///terms", "https://a.test/privacy", "https://a.test/privacy")]
    public void theWelcomeLinksToPagesThatExistAndToNoOthers(string terms, string privacy, string links)
    {
        File.WriteAllText(Path.Combine(_folder, GameSettings.FILE), $$$"""{"addresses": {"TERMS_URL": "{{{terms}}}", "PRIVACY_URL": "{{{privacy}}}"}}""");
        GameDriver.play(async game =>
        {
            DesktopGame.start(game.world);
            var text = (await game.shown("Terms/Description")).get<Label>()!.text;
            Assert.Equal(links, string.Join(' ', text.Split("<link=").Skip(1).Select(static x => x[..x.IndexOf('>')])));
            Assert.Equal(links.Contains("terms"), text.Contains("Terms of Service"));
        }, new WorldOptions { dataFolder = _folder });
    }

    [Fact]
    public void withoutTextsTheWelcomeStillHasWords() => GameDriver.play(async game =>
    {
        DesktopGame.start(game.world);
        var terms = await game.shown("Terms");
        var services = GameSession.getServiceLocator();
        game.expectError("there is no string");
        services.getService<IConfigProvider>().getConfig<LocalizationConfig>().strings.Clear();
        terms.get<TermsAndConditions>()!.show(services.getService<ILocalizationManager>());
        Assert.All(terms.getAllInChildren<Label>(), static label => Assert.NotEmpty(label.text));
    });

    [Theory]
    [InlineData("Player.enc", "Your saved game could not be read")]
    [InlineData(GameSettings.FILE, "settings file could not be read")]
    public void theLobbySaysWhichFileCouldNotBeReadAndItIsKept(string file, string words)
    {
        File.WriteAllText(Path.Combine(_folder, file), "{ broken");
        GameDriver.play(async game =>
        {
            game.expectError("PlayerPersistenceManager");
            game.expectError(GameSettings.FILE);
            DesktopGame.start(game.world);
            await game.tap("Accept");
            Assert.Contains(words, await readError(game));
            await game.tap("Ok");
            await game.seconds(1.5f);
            await game.tap("Play");
            await game.until(static () => SceneSwitcher.current == nameof(Scenes.RoomScene), "the room");
        }, new WorldOptions { dataFolder = _folder });
        Assert.Contains(Directory.GetFiles(_folder, file + "*"), static path => File.ReadAllText(path) == "{ broken");
    }

    [Fact]
    public void theWordsOnAMissingServerAreInThePlayersLanguageAndGoWhenItComes() => GameDriver.play(async game =>
    {
        new LanguageSettings().setLanguage(SystemLanguage.Russian);
        DesktopGame.start(game.world);
        var connect = SocketClients.create;
        var line = new LateLine();
        SocketClients.create = address => line.hold(connect(address));
        var sign = await game.shown("Sign/Text");
        await game.seconds(1);
        Assert.Equal("Идём домой...", sign.get<Label>()!.text);
        Assert.Matches("^[А-я]", await readError(game));

        line.open();
        await game.gone("ErrorPopup");
        await game.tap("Accept");
        await game.shown("Play");
    });

    private static async Task<string> readError(GameDriver game)
    {
        var message = await game.shown("ErrorPopup/Panel/Body/Message", 20);
        await game.seconds(1);
        return message.get<Label>()!.text;
    }
}
