using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Economy;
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
    private PlayerData? _localData;
    private ICurrencyManager? _purse;

    public void setupAccounConflictPopup(PlayerData localData, PlayerData remoteData, Action<bool> onProgressSelected)
    {
        _onProgressSelected = onProgressSelected;
        _localData = localData;
        fill(_localPanel, localData);
        fill(_remotePanel, remoteData);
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
        _purse = GameSession.findService<ICurrencyManager>();
        _purse?.onChangedCurrency += onPurseChanged;
    }

    protected override void onDisabled()
    {
        base.onDisabled();
        _localPanel.toggleClicked -= select;
        _remotePanel.toggleClicked -= select;
        _purse?.onChangedCurrency -= onPurseChanged;
    }

    private static void fill(ConflictPanel panel, PlayerData data) =>
        panel.setLevelAndCurrencies(LastLevel.limit(data.levelNumber), data.currencies);

    // An event that was having its say may still hand over a gift while the question stands.
    private void onPurseChanged(CurrencyTypes currency, int balance)
    {
        if (_localData != null)
            fill(_localPanel, _localData);
    }

    private void select(bool isRemote)
    {
        (isRemote ? _localPanel : _remotePanel).dropProgress();
        _isRemoteProgressSelected = isRemote;
        _confirm.interactable = true;
    }
}
