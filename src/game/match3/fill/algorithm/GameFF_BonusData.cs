using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>A bonus that falls in, and what it is worth to the field.</summary>
public readonly record struct GameFF_BonusData(float worth, BonusTypes type, GridPosition positionInModel);
