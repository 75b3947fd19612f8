using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens.Popups;

/// <summary>Sends a player who lacks stars to the next level.</summary>
public sealed class NotEnoughStarsPopup : UnclosablePopup
{
    public event Action? playButtonClicked;

    public void onPlayButtonClicked() => playButtonClicked?.Invoke();
}
