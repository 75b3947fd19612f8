namespace Velmora.Game.Match3.Bonus.Patterns;

/// <summary>The four cells beside a glider that takes off.</summary>
public sealed class GliderExplosionPattern() : TableExplosionPattern([(0, -1), (-1, 0), (1, 0), (0, 1)]);
