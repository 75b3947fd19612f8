using Velmora.Game.Economy.Store;

namespace Velmora.Game.Economy.Wallet;

/// <summary>The fake bar: some of the meters, in front of a popup or of flying rewards, that can't be tapped.</summary>
public sealed partial class WalletContext
{
    private Routine? _plusIconRoutine;
    private bool _canHideFakePanelDelayed;
    private bool _canShowPlusIcons;

    public bool isFakeWalletBar
    {
        get => getValue<bool>();
        private set => setValue(value);
    }

    private IEnumerable<MeterContext> allMeters => _meters.Values.Append(livesMeter);

    public void setFrontSortingOrder(int order) => _frontSortingOrder = order;

    public void restoreDefaultFrontOrder() => _frontSortingOrder = kFrontSortingOrder;

    public void showFakeMeter(CurrencyTypes currency)
    {
        showMeter(currency);
        if (getMeter(currency) is { } meter)
            meter.sortingOrder = _frontSortingOrder;
    }

    public void showFakeTopPanel(TopPanelState state)
    {
        isFakeWalletBar = true;
        _canHideFakePanelDelayed = false;
        _canShowPlusIcons = false;
        if (state.showLives)
            showInFront(livesMeter);
        foreach (var (currency, isShown) in state.currencies)
            if (isShown)
                showInFront(_meters[currency]);
    }

    /// <summary>Hides the meters now and takes them back to their places when they are gone.</summary>
    public void hideFakeTopPanel()
    {
        _canHideFakePanelDelayed = true;
        _session.run(resetLater());
        makeReal();
        _plusIconRoutine?.stop();
        _plusIconRoutine = _session.run(bringPlusIconsBack());
        hideMeter(CurrencyTypes.COINS);
        hideMeter(CurrencyTypes.CRYSTALS);
        setLivesMeterVisible(false);
    }

    public void switchToNormalState()
    {
        putBack();
        _canShowPlusIcons = true;
        restoreGreenPlusIcon();
        makeReal();
    }

    /// <summary>A meter begins to appear: its animation may have put it behind the popup again.</summary>
    private void onStartShowMeter(string? key)
    {
        var meter = key switch
        {
            "lives" => livesMeter,
            "coins" => _meters[CurrencyTypes.COINS],
            "crystals" => _meters[CurrencyTypes.CRYSTALS],
            "tickets" => _meters[CurrencyTypes.TICKETS],
            "animationCredits" => _meters[CurrencyTypes.ANIMATION_CREDITS],
            "bonusCredits" => _meters[CurrencyTypes.BONUS_CREDITS],
            _ => null,
        };
        if (meter is { isFake: true })
            meter.sortingOrder = _frontSortingOrder;
    }

    private void showInFront(MeterContext meter)
    {
        meter.sortingOrder = _frontSortingOrder;
        meter.interactable = false;
        meter.isFake = true;
        meter.plusIcon = false;
        meter.show.invoke();
    }

    private void makeReal()
    {
        foreach (var meter in allMeters)
        {
            meter.interactable = true;
            meter.isFake = false;
        }
    }

    private void putBack()
    {
        foreach (var meter in allMeters)
            meter.sortingOrder = kUsualSortingOrder;
        isFakeWalletBar = false;
    }

    private IEnumerator<Wait> resetLater()
    {
        yield return Wait.realSeconds(DELAY_TO_HIDE_WALLET_BAR);
        if (_canHideFakePanelDelayed)
        {
            putBack();
            restoreGreenPlusIcon();
        }
        _canHideFakePanelDelayed = false;
    }

    private IEnumerator<Wait> bringPlusIconsBack()
    {
        _canShowPlusIcons = true;
        var shop = _session.getPopupManager().getPopup<ShopPopup>(true);
        yield return shop is { sceneObject.isActive: true, enabled: true } ? Wait.frame : Wait.seconds(kDelayBeforeShowingSettingGreenIcon);
        restoreGreenPlusIcon();
    }

    private void restoreGreenPlusIcon()
    {
        if (isFakeWalletBar || !_canShowPlusIcons)
            return;
        _meters[CurrencyTypes.COINS].plusIcon = true;
        _meters[CurrencyTypes.CRYSTALS].plusIcon = true;
        livesMeter.plusIcon = true;
    }
}
