namespace Velmora.Game.App.Scenes;

/// <summary>Passes on that the lobby has appeared.</summary>
public sealed class LobbyCanvas : Component
{
    [Field] public SceneEvent onLobbyShown { get; } = new();

    /// <summary>The end of the lobby's entrance.</summary>
    public void onLobbyUIShown() => onLobbyShown.invoke();
}
