using Velmora.Game.App.Session;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Credits;

/// <summary>Explains a currency, with its meter in front.</summary>
public abstract class CurrencyInfoPopup : ClosablePopup
{
    /// <summary>The player goes to earn some, so a box that was being opened is put away.</summary>
    public void onClicked()
    {
        events?.invoke(RoomSceneEvents.END_OPEN_BOX_MODE);
        events?.invoke(RoomSceneEvents.HIDE_BOX_ITEM);
        onCloseClicked();
    }

    protected override void onDisabled()
    {
        GameSession.getModel()?.getContext<WalletContext>(WalletContext.NAME)?.hideFakeTopPanel();
        base.onDisabled();
    }
}
