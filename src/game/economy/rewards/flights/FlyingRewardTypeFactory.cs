using Velmora.Game.Economy.Rewards.Lists;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Rooms.Screens.Hud;
using static Velmora.Game.Economy.Rewards.Lists.RewardContext;

namespace Velmora.Game.Economy.Rewards.Flights;

/// <summary>Finds the kind of flight for an entry.</summary>
public static class FlyingRewardTypeFactory
{
    /// <summary>Null for what has no place to fly to.</summary>
    public static RewardType? getKind(RewardIcon icon) => icon switch
    {
        RewardIcon.RestoreLives => RewardType.LivesRestore,
        RewardIcon.UnlimitedLivesFor => RewardType.LivesUnlimited,
        RewardIcon.Coins => RewardType.Coins,
        RewardIcon.Crystals => RewardType.Crystals,
        RewardIcon.BonusCredits => RewardType.BonusCredits,
        RewardIcon.AnimationCredits => RewardType.AnimationCredits,
        RewardIcon.Tickets => RewardType.Tickets,
        RewardIcon.AdditionalMoves => RewardType.AdditionalMoves,
        RewardIcon.Generator or RewardIcon.DoubleCoins => null,
        _ => RewardType.Boosters,
    };

    public static IFlyingRewardType? create(
        RewardFlyHelper flyHelper, RewardItemContext entry, WalletContext? walletContext, SceneUIContext? sceneUIContext,
        RewardFlyHelper.CurrencyState state)
    {
        if (getKind(entry.rewardIcon) is not { } kind)
            return null;
        return kind switch
        {
            RewardType.Coins => toMeter(CurrencyTypes.COINS),
            RewardType.Crystals => toMeter(CurrencyTypes.CRYSTALS),
            RewardType.BonusCredits => toMeter(CurrencyTypes.BONUS_CREDITS),
            RewardType.AnimationCredits => toMeter(CurrencyTypes.ANIMATION_CREDITS),
            RewardType.Tickets => toMeter(CurrencyTypes.TICKETS),
            RewardType.LivesRestore or RewardType.LivesUnlimited => new LivesFlyingRewardType(kind, flyHelper, entry, walletContext),
            RewardType.AdditionalMoves => new AdditionalMovesFLyingRewardType(flyHelper),
            _ => new BoosterFlyingRewardType(flyHelper, sceneUIContext),
        };

        CurrencyFlyingRewardType toMeter(CurrencyTypes currency) =>
            new(kind, currency, flyHelper, entry, walletContext, state.after(currency));
    }
}
