namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>How well an animated piece of furniture is rewarded.</summary>
public enum RoomAssetReward
{
    NONE = 0,
    REWARD_1 = 1,
    REWARD_2 = 2,
    REWARD_3 = 3,
    REWARD_4 = 4,
    REWARD_5 = 5,
}
