namespace Velmora.Game.Debug.Map;

/// <summary>The tabs of the debug panel in the room.</summary>
public enum DebugScreens
{
    MainScreen = 0,
    CurrenciesScreen = 1,
    LivesScreen = 2,
    EventsScreen = 3,
    ProgressScreen = 4,
    VisualAdjustmentScreen = 5,
    CohortsScreen = 6,
}
