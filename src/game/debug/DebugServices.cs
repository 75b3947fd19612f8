/*
 * Registers the debug contexts and the command that opens the debug panel with the room's model.
 * This part runs for every player, while the overlay and the event screens follow only where tools
 * are allowed. The event screens wait for the service that provides the events ready to activate.
 */
using Velmora.Game.App.Session;
using Velmora.Game.Core.Constants;
using Velmora.Game.Debug.Events;
using Velmora.Game.Debug.Haptics;
using Velmora.Game.Debug.Map;
using Velmora.Game.Debug.Meters;
using Velmora.Game.Events.Framework.Selection;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Debug;

/// <summary>What the debug screens add to the room.</summary>
public static class DebugServices
{
    public static void bind()
    {
        var model = GameSession.getModel();
        model.registerContext(DebugContext.NAME, new DebugContext());
        model.registerContext(HapticDebugContext.NAME, new HapticDebugContext());
        model.registerContext(DebugNavigationContext.NAME, new DebugNavigationContext());
        model.getRootContext().setCommand("showDebugPanel", showDebugPanel);
        if (!EnviromentSwitcher.areToolsAllowed)
            return;
        PerformanceOverlay.setActive(PerformanceOverlay.isActive);
        // The selection is put together when all events are.
        GameSession.getServiceLocator().waitService<IReadyToActivateEventProvider>(static _ => EventDebugScreens.register());
    }

    private static void showDebugPanel()
    {
        // Checked on each call, because the command is registered even where tools aren't allowed.
        if (EnviromentSwitcher.areToolsAllowed)
            DebugActions.popups.showPopup<MapDebugPanel>();
    }
}
