using Velmora.Game.Debug.Map;
using Velmora.Game.Events.Framework.Testers;

namespace Velmora.Tools.Sheets;

/// <summary>The testers' screens, in the room and in a level.</summary>
public static class TesterVisit
{
    public static readonly (string, string) settings = ("velmora.json", """{"environment": "DEV"}""");

    public static async Task play(Visitor me)
    {
        await me.comeHome();
        await me.see("showSettingsPopup", "Settings for testers");
        await me.clear();
        await me.see("showDebugPanel", null);
        await me.seeTabs();
        await me.clear();
        await me.see("debug.showStarsUpdates", null);
        await me.clear();
        EventDebugPanel.find()!.show();
        await me.see(nameof(EventDebugPanel));
        await me.seeTabs();
        EventDebugPanel.find()!.hide();
        DialogueDebugPanel.find()!.show();
        await me.see(nameof(DialogueDebugPanel));
        DialogueDebugPanel.find()!.close();

        await Visits.enterALevel(me);
        foreach (var panel in new[] { "OpenPieces", "OpenRefill", "OpenData", "OpenLevel", "OpenBonuses" })
        {
            await me.game.tap("OpenLevelDebug");
            await me.game.tap(panel);
            await me.see("Testers: " + panel);
        }
    }
}
