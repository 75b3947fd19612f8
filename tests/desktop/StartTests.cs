using Velmora.Desktop;
using Velmora.Engine;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.App.Startup;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;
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
}
