namespace Velmora.Game.Match3.Bonus.Patterns;

/// <summary>Two bombs: seven by seven cells without three at each corner.</summary>
public sealed class BombDoubleExplosionPattern() : TableExplosionPattern(roundSquare(3, 4));
