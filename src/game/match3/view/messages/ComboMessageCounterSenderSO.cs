using Velmora.Game.App.Session;

namespace Velmora.Game.Match3.View.Messages;

/// <summary>Counts the praises that the player has seen.</summary>
public sealed class ComboMessageCounterSenderSO : DataAsset
{
    public void send() => GameSession.Instance?.InvokeTrackingEvent(Tracking.Tracking.COMBO_MESSAGE_SHOWN);
}
