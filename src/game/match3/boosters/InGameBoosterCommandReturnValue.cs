namespace Velmora.Game.Match3.Boosters;

/// <summary>What became of a booster that the player used.</summary>
public sealed record InGameBoosterCommandReturnValue(bool isSucess, InGameBoosterTypes boosterType);
