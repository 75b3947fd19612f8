using Newtonsoft.Json;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;
using Velmora.Game.Economy.Multiplier;

namespace Velmora.Game.Economy.Rewards;

/// <summary>Every reward of the game, by id.</summary>
[Config(ConfigNames.REWARDS_CONFIG)]
public sealed class RewardsConfig : BaseConfig
{
    public List<RewardItem> rewards = [];

    public override string? findFault() => rewards.Exists(static reward => reward.id == 0) ? "a reward has no id" : null;

    public RewardItem? getReward(int rewardId) => rewards.Find(reward => reward.id == rewardId);

    public sealed class RewardItem
    {
        public int id;
        public string name = "";
        [OmitNull] public int coins;
        [OmitNull] public int crystals;
        [OmitNull, JsonProperty("helperTickets")] public int tickets;
        [OmitNull] public int bonusCredits;
        [OmitNull] public int animationCredits;
        [OmitNull] public int preLevelBooster1;
        [OmitNull] public int preLevelBooster2;
        [OmitNull] public int preLevelBooster3;
        [OmitNull] public int preLevelBooster4;
        [OmitNull] public int hammer;
        [OmitNull] public int train;
        [OmitNull] public int firework;
        [OmitNull] public int dice;
        [OmitNull] public bool restoreLives;
        [OmitNull] public int unlimitedLivesfor;
        [OmitNull] public int additionalMoves;
        [OmitNull, JsonProperty("unlimitedBooster1")] public int unlimitedRocket;
        [OmitNull, JsonProperty("unlimitedBooster2")] public int unlimitedGlider;
        [OmitNull, JsonProperty("unlimitedBooster3")] public int unlimitedBomb;
        [OmitNull, JsonProperty("unlimitedBooster4")] public int unlimitedRainbow;
        [OmitNull] public bool generator;
        public MultiplyCurrencyModeItem multiplyCurrencyMode = new();

        [JsonIgnore]
        public int minutesOfDoubleCoins =>
            multiplyCurrencyMode.multipliers.GetValueOrDefault(CurrencyTypes.COINS) > 1 ? multiplyCurrencyMode.enableFor : 0;

        public int getCurrency(CurrencyTypes currency) => currency switch
        {
            CurrencyTypes.COINS => coins,
            CurrencyTypes.CRYSTALS => crystals,
            CurrencyTypes.TICKETS => tickets,
            CurrencyTypes.BONUS_CREDITS => bonusCredits,
            CurrencyTypes.ANIMATION_CREDITS => animationCredits,
            _ => 0,
        };

        /// <summary>A copy whose amounts can be changed. The multiplier mode is shared with the original.</summary>
        public RewardItem copy() => (RewardItem)MemberwiseClone();

        /// <summary>A copy with the coins that are paid for it now, when they may count double.</summary>
        public RewardItem asPaid(ICurrencyMultiplierModeEnabler modes)
        {
            var paid = copy();
            paid.coins = (int)Math.Ceiling(coins * modes.getMultiplier(CurrencyTypes.COINS));
            return paid;
        }

        /// <summary>A copy with a part of its coins, crystals and credits, cut to whole numbers.</summary>
        public RewardItem share(float multiplier)
        {
            var part = copy();
            part.coins = (int)(coins * multiplier);
            part.crystals = (int)(crystals * multiplier);
            part.bonusCredits = (int)(bonusCredits * multiplier);
            part.animationCredits = (int)(animationCredits * multiplier);
            return part;
        }
    }

    /// <summary>For how long which currencies are paid out several times.</summary>
    public sealed class MultiplyCurrencyModeItem
    {
        public int enableFor;

        public Dictionary<CurrencyTypes, float> multipliers = new()
        {
            [CurrencyTypes.ANIMATION_CREDITS] = 1,
            [CurrencyTypes.BONUS_CREDITS] = 1,
            [CurrencyTypes.COINS] = 1,
            [CurrencyTypes.CRYSTALS] = 1,
            [CurrencyTypes.TICKETS] = 1,
        };
    }
}
