using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;
using Velmora.Game.Economy.Multiplier;
using Velmora.Game.Economy.Rewards.Applicators;
using Velmora.Game.Economy.Rewards.Flights;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Rooms.Screens.Hud;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Rewards.Popup;

/// <inheritdoc cref="IUniversalRewardPopupController"/>
public sealed partial class UniversalRewardPopupController(
    GameSession session, IModel model, IConfigProvider configs, ILocalizationManager texts, ICurrencyManager currencies,
    Func<IPopupManager> getPopupManager, Func<ICurrencyMultiplierModeEnabler> getMultipliers)
    : IUniversalRewardPopupController
{
    private readonly OneTimeListeners _claimListeners = new();
    private readonly OneTimeListeners _openListeners = new();
    private readonly OneTimeListeners _collectListeners = new();
    private readonly OneTimeListeners _closeListeners = new();

    private BasePopup? _popup;
    private Routine? _showing;
    private Action? _closedWithPopup;
    private bool _isClaimed;

    public event Action? onRewardClaimed;

    private WalletContext? wallet => model.getContext<WalletContext>(WalletContext.NAME);

    public void showPopup()
    {
        var rewards = configs.getConfig<RewardsConfig>();
        if ((_next.customReward ?? rewards.getReward(_next.rewardId)) is not { } whole)
        {
            Log.error($"[{nameof(UniversalRewardPopupController)}] reward with id {_next.rewardId} is null");
            session.run(goOnWithout(onRewardClaimed, _next.popupToHide));
            return;
        }
        var settings = _next;
        _next = settings.next();
        var reward = asPaid(whole);
        var additional = settings.additionalRewardId is { } id ? asPaid(rewards.getReward(id) ?? new()) : null;
        foreach (var currency in Enum.GetValues<CurrencyTypes>())
            wallet?.setCurrencyMeter(currency, Math.Max(0, currencies.getCurrency(currency) - reward.getCurrency(currency)));

        var context = createContext(settings, reward, additional);
        model.registerContext(UniversalRewardPopupContext.NAME, context);
        _showing?.stop();
        _showing = session.run(show(settings, context));

        RewardsConfig.RewardItem asPaid(RewardsConfig.RewardItem item) => AdditionalMovesRewardApplicator.asPaid(
            item.share(settings.multiplier).asPaid(getMultipliers()), GameSession.findService<ILevelController>());
    }

    /// <summary>There is nothing to show, but whoever waits for the player must not wait for ever.</summary>
    private IEnumerator<Wait> goOnWithout(Action? handlers, Func<BasePopup?>? popupToHide)
    {
        yield return Wait.frame;
        popupToHide?.Invoke();
        OneTimeListeners.callSafely(handlers);
        foreach (var listeners in (OneTimeListeners[])[_openListeners, _collectListeners, _claimListeners, _closeListeners])
            listeners.notify();
    }

    private UniversalRewardPopupContext createContext(RewardPopupSettings settings, RewardsConfig.RewardItem reward, RewardsConfig.RewardItem? additional)
    {
        var bonusState = RewardFlyHelper.CurrencyState.endingAt(currencies.getCurrency, additional ?? new());
        var state = RewardFlyHelper.CurrencyState.endingAt(bonusState.before, reward);
        var handlers = onRewardClaimed;
        UniversalRewardPopupContext context = null!;
        context = new UniversalRewardPopupContext(new UniversalRewardPopupContextData(
            session, settings, reward, additional, string.IsNullOrEmpty(settings.header)
                ? ""
                : texts.getString(settings.header).withPlace(settings.seahorsePlace, texts),
            onView: _openListeners.notify,
            onCollect: () => flyRewards(settings, context),
            onCollectAdditional: () => hidePerformanceBoostAndFlyAdditionalRewards(context, bonusState),
            onClaimed: () => rewardClaimed(handlers, settings, context)));
        context.setRewardFlyHelper(createHelper(state), false);
        context.text1 = settings.additionalText;
        context.additionalReward = settings.additionalBonus;
        context.tapButtonText = string.IsNullOrEmpty(settings.tapText) ? texts.getString("tapToCollect") : settings.tapText;
        return context;
    }

    private RewardFlyHelper createHelper(RewardFlyHelper.CurrencyState state) =>
        new(wallet, model.getContext<SceneUIContext>(SceneUIContext.NAME), state);

    private IEnumerator<Wait> show(RewardPopupSettings settings, UniversalRewardPopupContext context)
    {
        yield return Wait.frame;
        yield return Wait.seconds(settings.delay);
        // The last popup may still be on its way out, and would take this reward with it.
        while (_isClaimed && isShown(_popup))
            yield return Wait.frame;
        if (isShown(_popup))
            takeAwayUnclaimed(_popup!);
        _isClaimed = false;
        _popup = getPopupManager().showPopup(settings.popupType);
        (_popup as ICharacterRewardPopup)?.setCustomData(settings.characterSprite, settings.characterText, settings.characterName);
        _popup?.waitPopupClosing(onPopupGone);
        if (settings.startPosition is { } start)
            context.playRewardCustomLogic(start, settings.popupToHide, settings.isPathBent);
        else
        {
            settings.popupToHide?.Invoke();
            context.appearRewardItem(settings.eventType, settings.isClubChallengeContribution, settings.trigger, settings.seahorsePlace);
        }

        // A scene may have no such popup, or go away with it. The reward is granted already, and whoever waits must go on.
        while (isShown(_popup))
            yield return Wait.frame;
        context.finishAtOnce();
        onPopupGone();
        _popup = null;
    }

    private static bool isShown(BasePopup? popup) => exists(popup) && popup.IsActiveOnScene;

    private static void takeAwayUnclaimed(BasePopup popup)
    {
        popup.closeDispatch();
        popup.hiddingComplete();
    }

    private void flyRewards(RewardPopupSettings settings, UniversalRewardPopupContext context)
    {
        Log.info("Notifying listeners that rewards are being claimed");
        _collectListeners.notify();
        context.flyRewards();
        if (settings.isStarsEvent || _popup is ICharacterRewardPopup)
            context.hideStarsEventBox();
    }

    private void hidePerformanceBoostAndFlyAdditionalRewards(UniversalRewardPopupContext context, RewardFlyHelper.CurrencyState state)
    {
        context.hidePerfromanceBoostText();
        context.setRewardFlyHelper(createHelper(state), true);
        context.flyAdditionalRewards();
    }

    private void rewardClaimed(Action? handlers, RewardPopupSettings settings, UniversalRewardPopupContext context)
    {
        _isClaimed = true;
        // Taken now: those that a listener adds belong to the popup that it shows next.
        foreach (var listener in _closeListeners.takeAll())
            _closedWithPopup += listener;
        foreach (var currency in Enum.GetValues<CurrencyTypes>())
            wallet?.setCurrencyMeter(currency, currencies.getCurrency(currency));
        var listeners = _claimListeners.takeAll();
        OneTimeListeners.callSafely(handlers);
        foreach (var listener in listeners)
            OneTimeListeners.callSafely(listener);
        if (!isShown(_popup))
            return;
        if (string.IsNullOrEmpty(settings.customHideTrigger))
            _popup!.onCloseClicked();
        else
            context.closePopupWithCustomTrigger();
    }

    private void onPopupGone()
    {
        var listeners = _closedWithPopup;
        _closedWithPopup = null;
        OneTimeListeners.callSafely(listeners);
    }
}
