using Newtonsoft.Json;
using Velmora.Game.Content.Configs;

namespace Velmora.Game.Match3.Boosters;

/// <summary>The boosters that the player can choose before a level.</summary>
public sealed class PlayerPreGameBoosters(IConfigProvider? configProvider) : PlayerBaseBoosters<PreGameBooster>(configProvider)
{
    [JsonConstructor]
    public PlayerPreGameBoosters() : this(null)
    {
    }

    protected override int typeCount => 4;

    /// <summary>The name of the free list in older saves.</summary>
    [JsonProperty("boosters")] private List<PreGameBooster> oldBoosters { set => _freeBoosters = value; }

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
