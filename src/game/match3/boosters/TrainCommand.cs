namespace Velmora.Game.Match3.Boosters;

/// <summary>The train clears a row.</summary>
public sealed class TrainCommand() : WaveBoosterCommand(InGameBoosterTypes.TRAIN);
