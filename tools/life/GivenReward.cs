using Velmora.Game.Economy.Rewards;

namespace Velmora.Tools.Life;

/// <summary>A reward that the game has granted.</summary>
public readonly record struct GivenReward(int id, RewardTypes source, float multiplier);
