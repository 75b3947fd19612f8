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

    /// <summary>The question alone, the two that also say where was played last, and the one that says that it doesn't matter.</summary>
    [Field] private readonly SceneObject _question = null!, _lastHere = null!, _lastElsewhere = null!, _same = null!;

    private readonly PlayerDataComparer _comparer = new();
    private Action<bool> _onProgressSelected = _ => { };
    private bool? _isRemoteProgressSelected;
    private PlayerData? _localData, _remoteData;
    private ICurrencyManager? _purse;

    public void setupAccounConflictPopup(PlayerData localData, PlayerData remoteData, Action<bool> onProgressSelected)
    {
        _onProgressSelected = onProgressSelected;
        (_localData, _remoteData) = (localData, remoteData);
        show();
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

    private void show()
    {
        if (_localData is not { } local || _remoteData is not { } remote)
            return;
        foreach (var (panel, data) in new[] { (_localPanel, local), (_remotePanel, remote) })
            panel.setLevelAndCurrencies(LastLevel.limit(data.levelNumber), data.currencies);
        // Nobody could choose between two that look the same.
        var areSame = _comparer.compare(local, remote) && _comparer.compare(remote, local);
        var later = !areSame && describe(local) == describe(remote) ? local.uploadDataTime.CompareTo(remote.uploadDataTime) : 0;
        _same.setActive(areSame);
        _question.setActive(!areSame && later == 0);
        _lastHere.setActive(later > 0);
        _lastElsewhere.setActive(later < 0);

        static (int level, int coins, int crystals) describe(PlayerData data) =>
            (LastLevel.limit(data.levelNumber), data.currencies.coins, data.currencies.crystals);
    }

    // An event that was having its say may still hand over a gift while the question stands.
    private void onPurseChanged(CurrencyTypes currency, int balance) => show();

    private void select(bool isRemote)
    {
        (isRemote ? _localPanel : _remotePanel).dropProgress();
        _isRemoteProgressSelected = isRemote;
        _confirm.interactable = true;
    }
}
