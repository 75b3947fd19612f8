using Velmora.Game.App.Session;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Account.Avatars;

/// <summary>Asks for the player's name and picture.</summary>
public sealed class PlayerNamePopup : UnclosablePopup
{
    [Field] private TextField _field = null!;
    [Field] private Button _confirm = null!;

    /// <summary>Enter in the field confirms, if the button could.</summary>
    public void onNameEntered()
    {
        if (_confirm.isUsable)
            _confirm.click.invoke();
    }

    public override void appearanceComplete()
    {
        base.appearanceComplete();
        _field.edit();
    }

    protected override void onEnabled()
    {
        base.onEnabled();
        GameSession.getModel().getContext<PlayerNamePopupContext>(PlayerNamePopupContext.NAME)?.proposeAvatar();
    }

    /// <summary>While there is no name, the cursor waits for it, wherever the player has clicked.</summary>
    protected override void onFrame()
    {
        if (letsPressesIn && string.IsNullOrWhiteSpace(_field.text) && TextField.edited == null)
            _field.edit();
    }
}
