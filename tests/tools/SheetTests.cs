using System.Numerics;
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

    [Fact]
    public void whatCannotBePressedIsNamedWithWhatLiesOverIt()
    {
        var tour = new Tour(new Look("en", SystemLanguage.English, 1440, 1080));
        tour.make([new Visit("room", static async me =>
        {
            await me.comeHome();
            me.look("Whole");
            me.game.find("RoomHud/RoomSelection").transform.anchoredPosition += new Vector2(0, -140);
            me.game.find("RoomHud/RightColumn").transform.anchoredPosition += new Vector2(100, 0);
            await me.game.frames(2);
            me.look("Shifted");
        })]);
        Assert.All(tour.faults, static fault => Assert.StartsWith("Shifted", fault));
        Assert.Contains(tour.faults, static fault => fault.Contains("ChooseRoom is covered by") && fault.Contains("BoxButton"));
        Assert.Contains(tour.faults, static fault => fault.Contains("ClubsButton lies beyond the edge"));
    }
}
