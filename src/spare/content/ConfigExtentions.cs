using Velmora.Game.Economy;
using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Spare.Content;

public static class ConfigExtentions
{
    /// <summary>The reward for an animated piece of furniture, 0 for none.</summary>
    public static int getRewardIdForAnimatedRoomAsset(this EconomyConfig config, RoomAssetReward animatedAssetReward) =>
        config.rooms.animatedItemRewards.GetValueOrDefault((int)animatedAssetReward);
}
