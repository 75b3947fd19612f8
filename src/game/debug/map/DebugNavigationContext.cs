/*
 * Keeps the open tab as a bound value and gives each tab a command that sets it. Most commands
 * only assign screenIndex, while the one for cohorts also registers a new data context and starts
 * filling it.
 */
using Velmora.Game.App.Session;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Debug.Map;

/// <summary>Which tab of the debug panel is open.</summary>
public sealed class DebugNavigationContext : DataContext
{
    public const string NAME = "debugNavigation";

    public DebugNavigationContext()
    {
        screenIndex = DebugScreens.MainScreen;
        addTab("gotoMainScreen", DebugScreens.MainScreen);
        addTab("gotoCurrenciesScreen", DebugScreens.CurrenciesScreen);
        addTab("gotoLivesScreenScreen", DebugScreens.LivesScreen);
        addTab("gotoEventsScreen", DebugScreens.EventsScreen);
        addTab("gotoProgressScreen", DebugScreens.ProgressScreen);
        addTab("gotoOtherScreen", DebugScreens.VisualAdjustmentScreen);
        this.setCommand("gotoCohortsScreen", gotoCohortsScreen);
    }

    public DebugScreens screenIndex { get => getValue<DebugScreens>(); set => setValue(value); }

    private void addTab(string command, DebugScreens screen) => this.setCommand(command, () => screenIndex = screen);

    private void gotoCohortsScreen()
    {
        // The context is registered before the tab changes, so the cohorts screen can bind to it.
        // Filling is not awaited, so the tab opens without waiting for the data.
        var cohorts = new DebugCohortsContext();
        GameSession.getModel().registerContext(DebugCohortsContext.Name, cohorts);
        screenIndex = DebugScreens.CohortsScreen;
        cohorts.fillContext().forget();
    }
}
