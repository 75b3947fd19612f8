using System.Numerics;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Constants;
using Velmora.Game.Economy.Rewards.Lists;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Match3.Feedback;
using Velmora.Game.Rooms.Screens.Hud;
using Velmora.Game.Ui.Binding;
using static Velmora.Game.Economy.Rewards.Lists.RewardContext;

namespace Velmora.Game.Economy.Rewards.Flights;

/// <summary>
/// Serves the collecting of one reward: brings its meters in front, with the
/// balances from before, and lets them jump at the landings.
/// </summary>
public sealed partial class RewardFlyHelper(
    WalletContext? walletContext, SceneUIContext? sceneUIContext, RewardFlyHelper.CurrencyState currencyState)
{
    private const string HIT = GameVisualConstants.HIT_TRIGGER_KEY;

    private static readonly RewardIcon[] _flightOrder =
    [
        RewardIcon.RestoreLives, RewardIcon.UnlimitedLivesFor, RewardIcon.Coins, RewardIcon.Crystals, RewardIcon.BonusCredits,
        RewardIcon.AnimationCredits, RewardIcon.Rocket, RewardIcon.Bomb, RewardIcon.DoubleGliders, RewardIcon.Rainbow, RewardIcon.Hammer,
        RewardIcon.Dice, RewardIcon.Train, RewardIcon.Firework, RewardIcon.AdditionalMoves, RewardIcon.Tickets, RewardIcon.Generator,
        RewardIcon.DoubleCoins,
    ];

    private List<IFlyingRewardType> _kinds = [];

    /// <summary>What the reward holds of each currency.</summary>
    public Dictionary<CurrencyTypes, int> amounts { get; } = [];

    public bool boosters { get; set; }

    public bool livesRestore { get; set; }

    public bool livesUnlimited { get; set; }

    public bool additionalMoves { get; set; }

    private bool hasLives => livesRestore || livesUnlimited;

    private CurrencyTypes[] givenCurrencies => [.. amounts.Keys.Where(has)];

    /// <param name="items">The entries of the reward.</param>
    /// <param name="iterations">How many of them fly.</param>
    public void setDataInReward(DataListContext items, int iterations)
    {
        _kinds = [.. items.List.Take(iterations).Cast<RewardItemContext>().Select(kindOf).OfType<IFlyingRewardType>()];
        foreach (var kind in _kinds)
            kind.setData();
    }

    public void setItemsOrder(DataListContext items)
    {
        foreach (var entry in items.List.OfType<AnimatedRewardItemContext>())
        {
            if (Array.IndexOf(_flightOrder, entry.rewardIcon) is >= 0 and var order)
                entry.order = order;
            else
                Log.error($"[{nameof(RewardFlyHelper)}] unknown rewardItemRewardIcon: {entry.rewardIcon} to get order");
        }
    }

    public bool hasTarget(AnimatedRewardItemContext rewardItem) => kindOf(rewardItem)?.hasTarget == true;

    public Vector3 getTargetPosition(AnimatedRewardItemContext rewardItem) => kindOf(rewardItem)?.getTargetPosition() ?? Vector3.Zero;

    public Vector3 getTargetPositionByType(RewardIcon iconType) => kindsOf(iconType).FirstOrDefault()?.getTargetPosition() ?? Vector3.Zero;

    public void updateBarValues(AnimatedRewardItemContext animatedRewardItem) => kindOf(animatedRewardItem)?.updateMeterValue();

    public void updateBarValuesByType(RewardIcon iconType)
    {
        foreach (var kind in kindsOf(iconType))
            kind.updateMeterValue();
    }

    public void showFakeBars()
    {
        foreach (var currency in Enum.GetValues<CurrencyTypes>())
            if (currency != CurrencyTypes.TICKETS || has(currency))
                walletContext?.setCurrencyMeter(currency, currencyState.before(currency));
        walletContext?.showFakeTopPanel(new TopPanelState(hasLives, givenCurrencies));
        if (boosters)
            sceneUIContext?.showFakePlayLevelButton();
        if (hasLives)
            walletContext?.restorePreviousLivesMetersStateAndStopTimer();
        if (has(CurrencyTypes.BONUS_CREDITS))
            sceneUIContext?.showFakeBonusCreditsButton();
        if (has(CurrencyTypes.ANIMATION_CREDITS))
            sceneUIContext?.showFakeAnimationCreditsButton();
    }

    public void playBarsHitAnimations()
    {
        walletContext?.showFakeTopPanel(new TopPanelState(hasLives, givenCurrencies));
        if (hasLives)
            walletContext?.setLivesAnimatorTrigger(HIT);
        if (boosters)
        {
            sceneUIContext?.setFakePlayLevelButtonAnimatorTrigger(HIT);
            GameSession.findService<IHapticEventsController>()?.onCollectRewardAfterCompleteEventHitInPlayButton();
        }
        foreach (var currency in givenCurrencies)
            walletContext?.setCurrencyAnimatorTrigger(currency, HIT);
    }

    public void hideFakePanels()
    {
        sceneUIContext?.hideFakePlayLevelButton();
        walletContext?.hideFakeTopPanel();
        sceneUIContext?.hideFakeBonusCreditsButton();
        sceneUIContext?.hideFakeAnimationCreditsButton();
        foreach (var currency in givenCurrencies)
            walletContext?.hideMeter(currency);
        // A flight that was cut short must not leave the heart standing still.
        walletContext?.restoreCurrentLivesMeterState();
    }

    private bool has(CurrencyTypes currency) => amounts.GetValueOrDefault(currency) > 0;

    private IFlyingRewardType? kindOf(RewardItemContext entry) =>
        FlyingRewardTypeFactory.create(this, entry, walletContext, sceneUIContext, currencyState);

    private IEnumerable<IFlyingRewardType> kindsOf(RewardIcon icon) =>
        _kinds.Where(kind => kind.getType() == FlyingRewardTypeFactory.getKind(icon));
}
