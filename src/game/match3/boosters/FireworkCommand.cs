namespace Velmora.Game.Match3.Boosters;

/// <summary>The firework clears a column.</summary>
public sealed class FireworkCommand() : WaveBoosterCommand(InGameBoosterTypes.FIREWORKS);
