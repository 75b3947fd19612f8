using Velmora.Game.App.Session;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Credits.Screens;

/// <summary>Explains a currency, with its meter in front.</summary>
public abstract class CurrencyInfoPopup : ClosablePopup
{
    private bool _hasMeter;

    /// <summary>The player goes to earn some, so a box that was being opened is put away.</summary>
    public void onClicked()
    {
        events?.invoke(RoomSceneEvents.END_OPEN_BOX_MODE);
        events?.invoke(RoomSceneEvents.HIDE_BOX_ITEM);
        onCloseClicked();
    }

    /// <summary>The room brings its meters back from now on, while the popup is still on its way out.</summary>
    public override void closeDispatch()
    {
        putMeterAway();
        base.closeDispatch();
    }

    protected override void onEnabled()
    {
        _hasMeter = true;
        base.onEnabled();
    }

    protected override void onDisabled()
    {
        putMeterAway();
        base.onDisabled();
    }

    private void putMeterAway()
    {
        if (_hasMeter)
            GameSession.getModel()?.getContext<WalletContext>(WalletContext.NAME)?.hideFakeTopPanel();
        _hasMeter = false;
    }
}
