using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Time;
using Velmora.Game.Core.Timers;
using Velmora.Game.Core.Ui;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Economy.Wallet;

/// <summary>The bar of meters at the top of the room and of a level. It follows the balances and the lives on its own.</summary>
public sealed partial class WalletContext : DataContext
{
    public const string NAME = "wallet";
    public const int kFrontSortingOrder = 6;
    public const int kUsualSortingOrder = 2;
    public const string kBigSizeTag = "<size=34>";
    public const string kSmallSizeTag = "<size=23>";
    public const float kDelayBeforeShowingSettingGreenIcon = 0.5f;
    public const string kLivesTimerKey = "livesTimer";
    public const float ARROW_SHOW_TIME = 3;
    public const float DELAY_TO_HIDE_WALLET_BAR = 0.75f;

    private static readonly CurrencyTypes[] _allButBonusCredits =
        [CurrencyTypes.COINS, CurrencyTypes.CRYSTALS, CurrencyTypes.TICKETS, CurrencyTypes.ANIMATION_CREDITS];

    private readonly ILivesManager _livesManager;
    private readonly GameSession _session;
    private readonly Dictionary<CurrencyTypes, MeterContext> _meters;

    private readonly SettingsContext _settingsButton = new();

    private ILocalizationManager? _localization;
    private int _frontSortingOrder = kFrontSortingOrder;
    private bool _isLivesMetersUpdating = true;
    private int _previousLives;
    private int _previousSeconds;
    private int _previousUnlimitedSeconds;
    private Routine? _arrowRoutine;

    public WalletContext(ICurrencyManager currencyManager, ILivesManager livesManager, GameSession session)
    {
        _livesManager = livesManager;
        _session = session;
        var services = session.serviceLocator;
        services.waitService<ILocalizationManager>(texts => _localization = texts);
        _meters = new Dictionary<CurrencyTypes, MeterContext>
        {
            [CurrencyTypes.COINS] = add("coinsMeter"),
            [CurrencyTypes.CRYSTALS] = add("crystalsMeter"),
            [CurrencyTypes.TICKETS] = add("ticketsMeter"),
            [CurrencyTypes.BONUS_CREDITS] = add("bonusCreditsMeter"),
            [CurrencyTypes.ANIMATION_CREDITS] = add("animationCreditsMeter"),
        };
        foreach (var currency in _meters.Keys)
            setCurrencyMeter(currency, currencyManager.getCurrency(currency));
        livesMeter = new LivesMeterContext { interactable = true, plusIcon = true, sortingOrder = kUsualSortingOrder };
        registerContext(nameof(livesMeter), livesMeter);
        registerContext("settingsButton", getSettingsButton());
        isFakeWalletBar = false;
        updateLivesMetersValues();

        livesManager.onLivesChanged += onLivesChanged;
        livesManager.onLivesChangedToMax += onLivesChangedToMax;
        livesManager.onUnlimitedModeChanged += onUnlimitedModeChanged;
        currencyManager.onChangedCurrency += setCurrencyMeter;
        services.getService<ITimerManager>().scheduleTimer(kLivesTimerKey, int.MaxValue).onTick += _ => updateLivesMetersValues();
        Action<object?> onStartShow = key => onStartShowMeter(key as string);
        services.getService<IEventManager>().addListener(TopWalletPanelItem.START_SHOW_EVENT, onStartShow);
        unregistered += () =>
        {
            livesManager.onLivesChanged -= onLivesChanged;
            livesManager.onLivesChangedToMax -= onLivesChangedToMax;
            livesManager.onUnlimitedModeChanged -= onUnlimitedModeChanged;
            currencyManager.onChangedCurrency -= setCurrencyMeter;
            services.getService<IEventManager>().removeListener(TopWalletPanelItem.START_SHOW_EVENT, onStartShow);
            _plusIconRoutine?.stop();
        };

        MeterContext add(string name)
        {
            var meter = new MeterContext { interactable = true, plusIcon = true, sortingOrder = kUsualSortingOrder };
            registerContext(name, meter);
            return meter;
        }
    }

    public LivesMeterContext livesMeter { get; }

    public SettingsContext getSettingsButton() => _settingsButton;

    public MeterContext? getMeter(CurrencyTypes currency)
    {
        if (_meters.TryGetValue(currency, out var meter))
            return meter;
        Log.error("[WalletContext] unknown currency type : " + currency);
        return null;
    }

    /// <summary>Where rewards of a currency fly to.</summary>
    public Transform? getTransformForMeter(CurrencyTypes currency) => getMeter(currency)?.getTransform?.Invoke();

    public Transform? getTransformForLivesMeter() => livesMeter.getTransform?.Invoke();

    public void setCurrencyMeter(CurrencyTypes currency, string text)
    {
        if (getMeter(currency) is { } meter)
            meter.text = text;
    }

    public void setCurrencyMeter(CurrencyTypes currency, int amount) => setCurrencyMeter(currency, amount.ToString());

    public void setLivesMeter(string text) => livesMeter.livesText = text;

    public void setCurrencyAnimatorTrigger(CurrencyTypes currency, string trigger)
    {
        if (getMeter(currency) is { } meter)
            meter.setAnimatorTrigger = trigger;
    }

    public void setLivesAnimatorTrigger(string trigger) => livesMeter.setAnimatorTrigger = trigger;

    public void showMeter(CurrencyTypes currency) => getMeter(currency)?.show.invoke();

    public void hideMeter(CurrencyTypes currency)
    {
        if (getMeter(currency) is not { } meter)
            return;
        meter.hide.invoke();
        meter.sortingOrder = kUsualSortingOrder;
    }

    public void setMeterVisible(CurrencyTypes currency, bool visible)
    {
        if (visible)
            showMeter(currency);
        else
            hideMeter(currency);
    }

    public void setLivesMeterVisible(bool visible) => (visible ? livesMeter.show : livesMeter.hide).invoke();

    /// <summary>Shows or hides all meters but that of the bonus credits, which a screen asks for by name.</summary>
    public void setAllMetersVisible(bool visible)
    {
        foreach (var currency in _allButBonusCredits)
            setMeterVisible(currency, visible);
        setLivesMeterVisible(visible);
    }

    public void setAllMetersVisibleExcept(bool visible, CurrencyTypes except)
    {
        foreach (var currency in _allButBonusCredits.Where(currency => currency != except))
            setMeterVisible(currency, visible);
        setLivesMeterVisible(visible);
    }

    public void setInteractableStatus(bool status)
    {
        foreach (var meter in new[] { _meters[CurrencyTypes.COINS], livesMeter, _meters[CurrencyTypes.CRYSTALS],
            _meters[CurrencyTypes.TICKETS] })
            meter.interactable = status;
    }

    public void desaturateMeter(CurrencyTypes currency, float saturation)
    {
        if (getMeter(currency) is { } meter)
            meter.saturation = saturation;
    }

    public void desaturateLifeMeter(float saturation) => livesMeter.saturation = saturation;

    public void setSettingsMeterVisible(bool visible) => (visible ? _settingsButton.show : _settingsButton.hide).invoke();

    public void setSettingsMeterInteractable(bool interactable) => _settingsButton.interactable = interactable;

    /// <summary>Freezes the lives meter on what it showed before the last change, so that flying lives can change it.</summary>
    public void restorePreviousLivesMetersStateAndStopTimer()
    {
        _isLivesMetersUpdating = false;
        if (_previousUnlimitedSeconds > 0)
        {
            showUnlimited(_previousUnlimitedSeconds);
            return;
        }
        livesMeter.text = _previousLives >= LivesManager.MAX_LIVES
            ? _localization?.translate("Full")
            : TimeUtils.formatMMSS(_previousSeconds);
        livesMeter.livesText = _previousLives.ToString();
        livesMeter.unlimited = false;
    }

    public void restoreCurrentLivesMeterState()
    {
        _isLivesMetersUpdating = true;
        updateLivesMetersValues();
    }

    /// <summary>Shows the arrow that points at the tickets for a while, or ends that.</summary>
    public void setHelperTicketsArrowState(bool active)
    {
        _arrowRoutine?.stop();
        _arrowRoutine = active ? _session.run(hideArrow()) : null;
    }

    /// <summary>Shows the lives as they are now; called every second.</summary>
    public void updateLivesMetersValues()
    {
        if (!_isLivesMetersUpdating || _localization == null)
            return;
        if (_livesManager.areLivesUnlimited())
        {
            showUnlimited(_livesManager.getUnlimitedLivesSeconds());
            return;
        }
        var text = _livesManager.hasMaxLives()
            ? _localization.translate("Full")
            : TimeUtils.formatMMSS(_livesManager.getSecondsToNewLife());
        if (livesMeter.text != text)
            livesMeter.text = text;
        var lives = _livesManager.getLives().ToString();
        if (livesMeter.livesText != lives)
            livesMeter.livesText = lives;
        if (livesMeter.unlimited)
            livesMeter.unlimited = false;
    }

    private void showUnlimited(int seconds)
    {
        livesMeter.text = (seconds < TimeUtils.SECONDS_IN_AN_HOUR ? kBigSizeTag : kSmallSizeTag) + TimeUtils.formatMMSS(seconds)
            + RichTextUtils.kSizeEndTag;
        livesMeter.livesText = "";
        livesMeter.unlimited = true;
    }

    private void onLivesChanged(int lives, int previousLives)
    {
        _previousLives = previousLives;
        updateLivesMetersValues();
    }

    private void onLivesChangedToMax((int lives, int seconds, int unlimitedSeconds) before)
    {
        (_previousLives, _previousSeconds, _previousUnlimitedSeconds) = before;
        updateLivesMetersValues();
    }

    private void onUnlimitedModeChanged(bool isUnlimited) => updateLivesMetersValues();

    private IEnumerator<Wait> hideArrow()
    {
        yield return Wait.seconds(ARROW_SHOW_TIME);
        _meters[CurrencyTypes.TICKETS].arrowVisible = false;
    }
}
