/*
 * Reports a change in lives by copying the numbers recovered, spent and now held from the lives
 * record as they stand when it is filled.
 */
using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Events;

/// <summary>Lives came or went.</summary>
public sealed class LivesChangedEvent(int sessionId) : FilledEvent<TrackingLivesData>(TrackingEventType.LIVES_CHANGED, sessionId)
{
    public int livesRecovered, livesSpent, lives;

    protected override void fill(TrackingLivesData data) =>
        (livesRecovered, livesSpent, lives) = (data.livesRecovered, data.livesSpent, data.lives);
}
