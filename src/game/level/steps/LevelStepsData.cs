using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Rewards.Ladder;

namespace Velmora.Game.Level.Steps;

/// <summary>Where the player stands on the way to the next gift, and the gift if he has just reached it.</summary>
public sealed record LevelStepsData(LevelRewardProgression? progress, RewardsConfig.RewardItem? reward);
