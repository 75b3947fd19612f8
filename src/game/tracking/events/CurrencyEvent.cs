using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Events;

/// <summary>An event about the purse, with the level that the player is at.</summary>
public abstract class CurrencyEvent(TrackingEventType type, int sessionId, int levelId, int levelVersion)
    : FilledEvent<TrackingCurrencyData>(type, sessionId)
{
    public int levelId = levelId;
    public int levelVersion = levelVersion;
}
