using Velmora.Game.Match3.Model;

namespace Velmora.Game.Tracking.Events;

/// <summary>A button was pressed of which the team wants to know.</summary>
public sealed class TapUIItemEvent(string? item, LevelID? level, int sessionId) : TrackingEvent(TrackingEventType.TAP_UI_ITEM, sessionId)
{
    public int currentLevel = level?.id ?? 0;
    public int currentLevelVersion = level?.version ?? 0;
    public string? item = item;
}
