namespace Velmora.Game.Economy.Rewards.Flights;

public sealed partial class RewardFlyHelper
{
    /// <summary>The balances without and with a reward.</summary>
    public readonly record struct CurrencyState(
        int coinsBeforeReward, int crystalsBeforeReward, int bonusCreditsBeforeReward,
        int coinsAfterReward, int crystalsAfterReward, int bonusCreditsAfterReward,
        int animationCreditsAfterReward, int animationCreditsBeforeReward, int ticketsBeforeReward = 0, int ticketsAfterReward = 0)
    {
        /// <summary>For a reward that the balances hold already.</summary>
        public static CurrencyState endingAt(Func<CurrencyTypes, int> balance, RewardsConfig.RewardItem reward)
        {
            return new CurrencyState(
                without(CurrencyTypes.COINS), without(CurrencyTypes.CRYSTALS), without(CurrencyTypes.BONUS_CREDITS),
                balance(CurrencyTypes.COINS), balance(CurrencyTypes.CRYSTALS), balance(CurrencyTypes.BONUS_CREDITS),
                balance(CurrencyTypes.ANIMATION_CREDITS), without(CurrencyTypes.ANIMATION_CREDITS),
                without(CurrencyTypes.TICKETS), balance(CurrencyTypes.TICKETS));

            int without(CurrencyTypes currency) => Math.Max(0, balance(currency) - reward.getCurrency(currency));
        }

        public int before(CurrencyTypes currency) => of(currency).before;

        public int after(CurrencyTypes currency) => of(currency).after;

        private (int before, int after) of(CurrencyTypes currency) => currency switch
        {
            CurrencyTypes.COINS => (coinsBeforeReward, coinsAfterReward),
            CurrencyTypes.CRYSTALS => (crystalsBeforeReward, crystalsAfterReward),
            CurrencyTypes.BONUS_CREDITS => (bonusCreditsBeforeReward, bonusCreditsAfterReward),
            CurrencyTypes.ANIMATION_CREDITS => (animationCreditsBeforeReward, animationCreditsAfterReward),
            _ => (ticketsBeforeReward, ticketsAfterReward),
        };
    }
}
