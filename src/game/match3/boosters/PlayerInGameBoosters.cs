using Newtonsoft.Json;
using Velmora.Game.Account.Progress;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Constants;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Tracking;

namespace Velmora.Game.Match3.Boosters;

/// <summary>The boosters that the player can use while a level runs.</summary>
public sealed class PlayerInGameBoosters : PlayerBaseBoosters<InGameBooster>
{
    public PlayerInGameBoosters(IConfigProvider? configProvider) : base(configProvider) =>
        boosterStateChanged += (type, state) => onChangedBoosterState?.Invoke((InGameBoosterTypes)type, state);

    [JsonConstructor]
    public PlayerInGameBoosters() : this(null)
    {
    }

    /// <summary>Raised with a type and whether it has been chosen.</summary>
    public event Action<InGameBoosterTypes, bool>? onChangedBoosterState;

    /// <summary>The name of the free list in older saves.</summary>
    [JsonProperty("inGameBoosters")] private List<InGameBooster> oldBoosters { set => _freeBoosters = value; }

    protected override Tracking.Tracking firstTrackingType => Tracking.Tracking.IN_GAME_BOOST_USE_1;

    protected override CurrencySpentReason spentReason => CurrencySpentReason.BUY_IN_GAME_BOOSTER;

    /// <summary>What a pack of a type costs, in crystals.</summary>
    public static int getPrice(InGameBoosterTypes type) => new InGameBooster { type = (int)type }.price;

    /// <summary>How many of each type the player owns.</summary>
    public Dictionary<InGameBoosterTypes, int> getBoostersInventory() =>
        Enum.GetValues<InGameBoosterTypes>().ToDictionary(static type => type, getOverallCountByType);

    protected override string getPurchaseName(int type) => (InGameBoosterTypes)type switch
    {
        InGameBoosterTypes.HAMMER => ApplicationConstants.BUY_ERASER_EVENT,
        InGameBoosterTypes.GLOVE => ApplicationConstants.BUY_DICE_EVENT,
        InGameBoosterTypes.TRAIN => ApplicationConstants.BUY_H_HAMMER_EVENT,
        InGameBoosterTypes.FIREWORKS => ApplicationConstants.BUY_V_HAMMER_EVENT,
        _ => "",
    };

    protected override int getInitialCount(int type, InitialInventoryConfig inventory, RewardsConfig.RewardItem? reward) =>
        (InGameBoosterTypes)type switch
        {
            InGameBoosterTypes.HAMMER => reward?.hammer ?? inventory.hammer,
            InGameBoosterTypes.GLOVE => reward?.dice ?? inventory.dice,
            InGameBoosterTypes.TRAIN => reward?.train ?? inventory.train,
            InGameBoosterTypes.FIREWORKS => reward?.firework ?? inventory.firework,
            _ => 0,
        };
}
