namespace Velmora.Game.Economy.Rewards;

/// <summary>The look of a closed gift. The server names the gifts of the stars event by the same numbers.</summary>
public enum UniversalRewardRewardType
{
    REWARD_BOX_AZURE = 0,
    REWARD_BOX_PURPLE = 1,
    REWARD_BOX_PINK = 2,
    REWARD_BOX_RED = 3,
    REWARD_BOX_BLUE = 4,
    REWARD_BOX_YELLOW = 5,
    REWARD_CHEST = 6,
    REWARD_EARLY_BIRD_BAG = 7,
    REWARD_FEATURED_ITEM = 8,
    REWARD_SEAHORSE_FIRST = 9,
    REWARD_SEAHORSE_SECOND = 10,
    REWARD_SEAHORSE_THIRD = 11,
    REWARD_ANIMATED_ITEM = 12,
    REWARD_BOX_BROWN = 13,
}
