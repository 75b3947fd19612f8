using Velmora.Game.App.Session;

namespace Velmora.Game.Lobby;

/// <summary>Reports that the player has greeted the cat.</summary>
public sealed class TapLobbyAnimalIconEventSender : Component
{
    public void send() => GameSession.Instance?.InvokeTrackingEvent(Tracking.Tracking.TAP_LOBBY_ANIMANL_ICON);
}
