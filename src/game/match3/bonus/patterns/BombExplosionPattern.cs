namespace Velmora.Game.Match3.Bonus.Patterns;

/// <summary>Five by five cells without the corners.</summary>
public sealed class BombExplosionPattern() : TableExplosionPattern(roundSquare(2, 3));
