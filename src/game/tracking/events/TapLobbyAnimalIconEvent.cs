namespace Velmora.Game.Tracking.Events;

/// <summary>The player has tapped the cat in the lobby.</summary>
public sealed class TapLobbyAnimalIconEvent(int sessionId) : TrackingEvent(TrackingEventType.TAP_LOBBY_ANIMANL_ICON, sessionId);
