using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Account.Login;

/// <summary>Asks which progress to keep where this device and the server hold different ones. It can't be put off.</summary>
public sealed class AccountConflictPopup : UnclosablePopup
{
    [Field] private readonly ConflictPanel _localPanel = null!;
    [Field] private readonly ConflictPanel _remotePanel = null!;
    [Field] private readonly Button _confirm = null!;
    private Action<bool> _onProgressSelected = _ => { };
    private bool? _isRemoteProgressSelected;

    public void setupAccounConflictPopup(PlayerData localData, PlayerData remoteData, Action<bool> onProgressSelected)
    {
        _onProgressSelected = onProgressSelected;
        _localPanel.setLevelAndCurrencies(LastLevel.limit(localData.levelNumber), localData.currencies);
        _remotePanel.setLevelAndCurrencies(LastLevel.limit(remoteData.levelNumber), remoteData.currencies);
        sceneObject.setActive(true);
    }

    public void onConfirmClicked()
    {
        if (_isRemoteProgressSelected is not { } isRemote)
            return;
        // A second press while the popup goes away must not choose again.
        _isRemoteProgressSelected = null;
        _onProgressSelected(isRemote);
        GameSession.getModel()?.getContext<WalletContext>(WalletContext.NAME)?.hideFakeTopPanel();
        onCloseClicked();
    }

    protected override void onEnabled()
    {
        base.onEnabled();
        _isRemoteProgressSelected = null;
        _confirm.interactable = false;
        _localPanel.toggleClicked += select;
        _remotePanel.toggleClicked += select;
    }

    protected override void onDisabled()
    {
        base.onDisabled();
        _localPanel.toggleClicked -= select;
        _remotePanel.toggleClicked -= select;
    }

    private void select(bool isRemote)
    {
        (isRemote ? _localPanel : _remotePanel).dropProgress();
        _isRemoteProgressSelected = isRemote;
        _confirm.interactable = true;
    }
}
