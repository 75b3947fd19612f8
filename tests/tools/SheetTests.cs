using Velmora.Game.Content.Localization;
using Velmora.Game.Level;
using Velmora.Game.Settings;
using Velmora.Tools.Sheets;
using Xunit;

namespace Velmora.Tests.Tools;

public sealed class SheetTests
{
    [Fact]
    public void aPopupIsDrawnInItsLanguageAndOneThatCannotBeShownIsNamed()
    {
        var tour = new Tour(new Look("ru", SystemLanguage.Russian, 720, 540));
        var title = "";
        tour.make([new Visit("settings", async me =>
        {
            await me.comeHome();
            await me.see("showSettingsPopup", null);
            title = me.game.find("SettingsPopup/Panel/Title").get<Velmora.Engine.Label>()!.text;
            await me.clear();
            // It belongs to a running level.
            await me.see(typeof(ExitLevelPopup), static () => Openings.open(typeof(ExitLevelPopup)));
        })]);
        Assert.Equal("Настройки", title);
        Assert.Contains(typeof(SettingsPopup), tour.shown);
        Assert.Contains(tour.pictures, static picture => picture.name == nameof(SettingsPopup));
        Assert.Contains(tour.faults, static fault => fault.StartsWith(nameof(ExitLevelPopup)));
    }
}
