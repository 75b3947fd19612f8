using System.Numerics;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Sound;
using Velmora.Game.Core.Ui;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Level.Win;

/// <summary>
/// Shows what a won level pays, and lets it fly to the wallet. Its animation sets the pace and calls most of its methods.
/// </summary>
public sealed class WinPopup : UnclosablePopup, IAnimatedPopup
{
    private const float TimeToShowTopPanel = 0.25f;
    private const float fix4x3RatioScale = 0.85f;
    private const float fix5x4RatioScale = 0.8f;

    private readonly Dictionary<CurrencyTypes, CoinRecieverOnWinPopup> _currencyReceivers = [];
    private readonly List<Action> _eventProgressListeners = [];
    private readonly Dictionary<CurrencyTypes, Routine> _countingRoutines = [];

    [Field] private CoinRecieverOnWinPopup _coinReciever = null!;
    [Field] private CoinRecieverOnWinPopup _crystalReciever = null!;
    [Field] private Button _tapButton = null!;
    [Field] private SceneObject _wellDone = null!;
    [Field] private WinRewardsLocationController _rewardsLocationController = null!;
    [Field] private float CHANGE_DOUBLED_DELAY_TIME = 1;
    [Field] private float CHANGE_DOUBLED_AWARD_TIME = 0.15f;
    [Field] private int CHANGE_DOUBLED_STEPS_COUNT = 8;

    /// <summary>Shows the meters of the wallet bar over the popup.</summary>
    public Action showTopPanelAction { get; set; } = () => { };

    /// <summary>Lets the coins fly.</summary>
    public Action showCoinRecieverFlyAction { get; set; } = () => { };

    /// <summary>Lets the crystals fly.</summary>
    public Action showCrystalRecieverFlyAction { get; set; } = () => { };

    /// <summary>Ends the presentation without waiting for the flights.</summary>
    public Action goToRoomAction { get; set; } = () => { };

    /// <summary>Whether the level pays crystals only.</summary>
    public bool isLevelSpecial { get; set; }

    public override void playAppearanceSoundEffect() => SoundManager.play(UISoundKeys.LEVEL_WIN_POPUP);

    /// <summary>Shows the counter of the coins, and after a moment that of the crystals, if there are any.</summary>
    public void setActiveReceivers(IReadOnlyDictionary<CurrencyTypes, bool> currencies, float showDelay, Component runner)
    {
        _rewardsLocationController.layoutElements(currencies);
        if (currencies.ContainsKey(CurrencyTypes.COINS))
            show(_coinReciever);
        _crystalReciever.sceneObject.setActive(false);
        if (currencies.GetValueOrDefault(CurrencyTypes.CRYSTALS))
            runner.run(startActionWithDelay(showDelay, () => show(_crystalReciever)));
    }

    public void setCurrencyLabel(CurrencyTypes currency, int award)
    {
        _countingRoutines.GetValueOrDefault(currency)?.stop();
        _currencyReceivers.GetValueOrDefault(currency)?.setAwardLabel(award);
    }

    /// <summary>Shows the plain award, and after a moment counts up to the multiplied one.</summary>
    public void setDoubledAwardLabel(CurrencyTypes currency, int from, int to)
    {
        setCurrencyLabel(currency, from);
        if (_currencyReceivers.TryGetValue(currency, out var receiver))
            _countingRoutines[currency] = run(count(receiver, from, to));
    }

    public void hitReciever(CurrencyTypes currency) => _currencyReceivers.GetValueOrDefault(currency)?.hitCoinsReciever();

    public void hideCurrencyReceiver(CurrencyTypes currency) => _currencyReceivers.GetValueOrDefault(currency)?.hideCoinsReciever();

    /// <summary>From where a currency flies to the wallet.</summary>
    public Vector3 getCurrencyReceiverPosition(CurrencyTypes currency) =>
        _currencyReceivers.GetValueOrDefault(currency)?.getPosition() ?? Vector3.Zero;

    public void winPopupAppearanceEnded() => _tapButton.interactable = true;

    public void showCoinRecieverFly()
    {
        showTopPanelAction();
        World.current.delays.add(TimeToShowTopPanel, true, isLevelSpecial ? showCrystalRecieverFlyAction : showCoinRecieverFlyAction);
    }

    public void showBonusesRecieverFly() => showCoinRecieverFly();

    public void showCrystalRecieverFly() => showCrystalRecieverFlyAction();

    public void activateAnimationObjects()
    {
        show(_coinReciever);
        show(_crystalReciever);
    }

    /// <summary>Calls back once, when the events' progress has left the popup, at the latest with the popup itself.</summary>
    public void waitEventProgressHidden(Action listener) => _eventProgressListeners.Add(listener);

    public void eventProgressHidden()
    {
        var listeners = _eventProgressListeners.ToArray();
        _eventProgressListeners.Clear();
        foreach (var listener in listeners)
            listener();
    }

    public void hideWinPopup() => get<Animator>()?.setTrigger(WinPopupContext.HIDE_WIN_POPUP_TRIGGER);

    public void onGoToRoomClicked() => goToRoomAction();

    public void hideAllElements()
    {
        _coinReciever.sceneObject.setActive(false);
        _crystalReciever.sceneObject.setActive(false);
        _wellDone.setActive(false);
        foreach (var routine in _countingRoutines.Values)
            routine.stop();
    }

    protected override void onCreated()
    {
        base.onCreated();
        _currencyReceivers[CurrencyTypes.COINS] = _coinReciever;
        _currencyReceivers[CurrencyTypes.CRYSTALS] = _crystalReciever;
    }

    protected override void onEnabled()
    {
        // A tap before everything has come in would cut the flights off.
        _tapButton.interactable = false;
        _wellDone.setActive(true);
        GameSession.getModel()?.getContext<WinPopupContext>(WinPopupContext.NAME)?.choosePraise();
        base.onEnabled();
    }

    protected override void onDisabled()
    {
        GameSession.getModel()?.getContext<WalletContext>(WalletContext.NAME)?.hideFakeTopPanel();
        eventProgressHidden();
        base.onDisabled();
    }

    private IEnumerator<Wait> count(CoinRecieverOnWinPopup receiver, int from, int to)
    {
        yield return Wait.seconds(CHANGE_DOUBLED_DELAY_TIME);
        var step = (to - from) / CHANGE_DOUBLED_STEPS_COUNT;
        for (var i = 1; i <= CHANGE_DOUBLED_STEPS_COUNT; i++)
        {
            yield return Wait.seconds(CHANGE_DOUBLED_AWARD_TIME);
            receiver.setAwardLabel(i < CHANGE_DOUBLED_STEPS_COUNT ? from + i * step : to);
        }
        receiver.hitCoinsReciever();
    }

    private static void show(CoinRecieverOnWinPopup receiver)
    {
        receiver.sceneObject.setActive(true);
        receiver.getRectTransform().localScale =
            new Vector3(ScreenUtils.isAspectRatio4x3() ? fix4x3RatioScale : ScreenUtils.isAspectRatio5x4() ? fix5x4RatioScale : 1);
    }
}
