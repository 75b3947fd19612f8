using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Account.Social;

/// <summary>Asks before the player is taken to the support to have their account deleted. The game itself deletes nothing.</summary>
public sealed class RequestDeleteUserPopup : UnclosablePopup
{
    public event Action? confirm;

    public void onConfirm() => confirm?.Invoke();
}
