using Newtonsoft.Json;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Constants;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Tracking;

namespace Velmora.Game.Match3.Boosters;

/// <summary>The boosters that the player can choose before a level.</summary>
public sealed class PlayerPreGameBoosters : PlayerBaseBoosters<PreGameBooster>
{
    public PlayerPreGameBoosters(IConfigProvider? configProvider) : base(configProvider) =>
        boosterStateChanged += (type, state) => onChangedBoosterState?.Invoke((PreGameBoosterTypes)type, state);

    [JsonConstructor]
    public PlayerPreGameBoosters() : this(null)
    {
    }

    /// <summary>Raised with a type and whether it has been chosen.</summary>
    public event Action<PreGameBoosterTypes, bool>? onChangedBoosterState;

    /// <summary>The name of the free list in older saves.</summary>
    [JsonProperty("boosters")] private List<PreGameBooster> oldBoosters { set => _freeBoosters = value; }

    protected override Tracking.Tracking firstTrackingType => Tracking.Tracking.BOOST_USE_1;

    protected override CurrencySpentReason spentReason => CurrencySpentReason.BUY_BOOSTER;

    /// <summary>How many of each type the player owns.</summary>
    public Dictionary<PreGameBoosterTypes, int> getBoostersInventory() =>
        Enum.GetValues<PreGameBoosterTypes>().ToDictionary(static type => type, getOverallCountByType);

    protected override bool isUnlimited(int type) =>
        GameSession.findService<IUnlimitedBoostersManager>()?.isUnlimited((PreGameBoosterTypes)type) == true;

    protected override string getPurchaseName(int type) => (PreGameBoosterTypes)type switch
    {
        PreGameBoosterTypes.ROCKET => ApplicationConstants.BUY_ROCKET_BOOSTER_EVENT,
        PreGameBoosterTypes.BOMB => ApplicationConstants.BUY_BOMB_BOOSTER_EVENT,
        PreGameBoosterTypes.TWO_GLIDERS => ApplicationConstants.BUY_TWO_GLIDERS_BOOSTER_EVENT,
        PreGameBoosterTypes.RAINBOW => ApplicationConstants.BUY_RAINBOW_BOOSTER_EVENT,
        _ => "",
    };

    protected override int getInitialCount(int type, InitialInventoryConfig inventory, RewardsConfig.RewardItem? reward) =>
        (PreGameBoosterTypes)type switch
        {
            PreGameBoosterTypes.ROCKET => reward?.preLevelBooster1 ?? inventory.rocket,
            PreGameBoosterTypes.BOMB => reward?.preLevelBooster2 ?? inventory.bomb,
            PreGameBoosterTypes.TWO_GLIDERS => reward?.preLevelBooster3 ?? inventory.doubleGlider,
            PreGameBoosterTypes.RAINBOW => reward?.preLevelBooster4 ?? inventory.rainbow,
            _ => 0,
        };
}
