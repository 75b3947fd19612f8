namespace Velmora.Game.Tracking.Triggers;

/// <summary>A level is won.</summary>
public sealed class LevelCompletedTriggerPoint : TrackingEventTriggerPoint
{
    public void levelCompleted(int level) => fire(level);
}
