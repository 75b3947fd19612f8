namespace Velmora.Game.Lobby;

/// <summary>Passes on how far the lobby's entrance is.</summary>
public sealed class LobbyCanvas : Component
{
    /// <summary>Raised when the lobby is ready to be seen.</summary>
    [Field] public SceneEvent onLobbyAppears { get; } = new();

    /// <summary>Raised at the end of the entrance.</summary>
    [Field] public SceneEvent onLobbyShown { get; } = new();

    public void onLobbyAppearing() => onLobbyAppears.invoke();

    public void onLobbyUIShown() => onLobbyShown.invoke();
}
