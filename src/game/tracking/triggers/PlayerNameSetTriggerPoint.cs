namespace Velmora.Game.Tracking.Triggers;

/// <summary>The player has given their name.</summary>
public sealed class PlayerNameSetTriggerPoint : TrackingEventTriggerPoint
{
    public void onSetPlayerName() => fire();
}
