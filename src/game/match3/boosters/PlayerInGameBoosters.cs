using Newtonsoft.Json;
using Velmora.Game.Content.Configs;

namespace Velmora.Game.Match3.Boosters;

/// <summary>The boosters that the player can use while a level runs.</summary>
public sealed class PlayerInGameBoosters(IConfigProvider? configProvider) : PlayerBaseBoosters<InGameBooster>(configProvider)
{
    [JsonConstructor]
    public PlayerInGameBoosters() : this(null)
    {
    }

    protected override int typeCount => 4;

    /// <summary>The name of the free list in older saves.</summary>
    [JsonProperty("inGameBoosters")] private List<InGameBooster> oldBoosters { set => _freeBoosters = value; }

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
