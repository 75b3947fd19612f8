using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;
using Velmora.Game.Content.Progress;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;
using Xunit;

namespace Velmora.Tests.Game.Content.Localization;

public sealed class LanguageChoiceTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void choosingALanguageChangesEveryText()
    {
        GameSession.enableUnitTests();
        var services = GameSession.getServiceLocator();
        var configs = new EmbeddedConfigProvider();
        var settings = new LanguageSettings();
        services.registerService<ILanguageSettings>(settings);
        services.registerService<ILocalizationManager>(new LocalizationManager(configs, settings));
        var strings = new StringsContext(configs, settings);
        var model = GameSession.getModel();
        model.registerContext(StringsContext.NAME, strings);
        strings.fill();
        model.registerContext(LanguageContext.NAME, new LanguageContext());
        var told = new List<SystemLanguage>();
        services.getService<ILocalizationManager>().onLanguageChanged += told.Add;
        Assert.Equal(("Play", 0), (model.getValue<string>("strings.play"), model.getValue<int>("language.languageIcon")));

        var root = new SceneObject("Popups", active: false);
        new SceneObject("Language", root.transform, false).add<LanguageSelectionPopup>();
        var popups = root.add<SimplePopupManager>();
        root.setActive(true);
        popups.showPopup<LanguageSelectionPopup>();
        Assert.True(popups.isPopupActive<LanguageSelectionPopup>());
        model.runCommand("language.selectRussian");
        Assert.False(popups.isPopupActive<LanguageSelectionPopup>());
        Assert.Equal(("Играть", 1), (model.getValue<string>("strings.play"), model.getValue<int>("language.languageIcon")));
        Assert.Equal([SystemLanguage.Russian], told);
        // Also a game that is killed now starts in this language.
        Assert.Contains("\"CurrentLanguage\":\"30\"", File.ReadAllText(Path.Combine(_game.dataFolder, "settings.json")));
    }

    [Theory]
    [InlineData(0, "0%")]
    [InlineData(0.3f, "30%")]
    [InlineData(1, "100%")]
    public void theProgressBarShowsWholePercents(float progress, string percent)
    {
        var model = Model.instance;
        var bar = new ProgressBarController(model, () => new NullObjectPopupManager()) { progress = progress };
        Assert.Equal((percent, ""), (model.getValue<string>("progressBar.percent"), model.getValue<string>("progressBar.text")));
        bar.show();
        Assert.True(bar.isShown());
        bar.hide();
        Assert.False(bar.isShown());
    }
}
