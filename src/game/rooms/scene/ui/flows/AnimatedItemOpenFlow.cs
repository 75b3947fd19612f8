using Velmora.Game.Content.Configs;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Scene.Ui.Flows;

/// <summary>Pays the reward that a piece of furniture carries, and presents it.</summary>
public sealed class AnimatedItemOpenFlow(RoomAssetReward rewardClass) : RewardItemOpenFlow
{
    public override Task start()
    {
        var rewardId = RoomServices.config<EconomyConfig>().rooms.animatedItemRewards.GetValueOrDefault((int)rewardClass);
        if (find(rewardId) == null)
            return Task.CompletedTask;
        RoomServices.get<IRewardManager>().applyReward(rewardId, RewardTypes.ANIMATED_ITEM);
        return present(rewardId, "animatedItemReward", "entryAnimatedItem", UniversalRewardRewardType.REWARD_ANIMATED_ITEM);
    }
}
