using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Events;

/// <summary>The player has said how much fun a level was.</summary>
public sealed class RateEvent(int sessionId) : FilledEvent<RateData>(TrackingEventType.RATE_EVENT, sessionId)
{
    public int level, levelVersion, funLevel;

    protected override void fill(RateData data) => (level, levelVersion, funLevel) = (data.level, data.levelVersion, data.funLevel);
}
