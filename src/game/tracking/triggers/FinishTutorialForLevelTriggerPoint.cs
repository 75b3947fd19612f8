namespace Velmora.Game.Tracking.Triggers;

/// <summary>The lesson of a level is over.</summary>
public sealed class FinishTutorialForLevelTriggerPoint : TrackingEventTriggerPoint
{
    public void onFinishTutorial(int level) => fire(level);
}
