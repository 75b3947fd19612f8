namespace Velmora.Game.Economy.Rewards.Popup;

/// <summary>What one reward popup shows, and whom it tells of the player's taps and of its end.</summary>
public sealed record UniversalRewardPopupContextData(
    Component runner, RewardPopupSettings settings, RewardsConfig.RewardItem reward,
    RewardsConfig.RewardItem? additionalReward, string header,
    Action onView, Action onCollect, Action onCollectAdditional, Action onClaimed);
