namespace Velmora.Game.Lobby;

/// <summary>One layout of the lobby: its logo, its buttons and its background.</summary>
public sealed class LobbyRootUI : Component
{
    [Field] private SceneObject? _logo;
    [Field] private SceneObject? _buttonPanel;

    [Field] public LobbyBackgroundImageLoader? lobbyBackgroundImageLoader { get; set; }

    // Listeners add their callback to what is there.
    public Action? clickOnPlay { get; set; }

    public Action? clickOnSave { get; set; }

    public void show()
    {
        _logo?.setActive(true);
        _buttonPanel?.setActive(true);
    }

    public void setButtonPanelStatus(bool status) => _buttonPanel?.setActive(status);

    public void clickOnPlayHandler() => clickOnPlay?.Invoke();

    public void clickOnSaveHandler() => clickOnSave?.Invoke();
}
