using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.CatBushes;

/// <summary>Which cat bush has been destroyed, and how its grass spreads.</summary>
public sealed record CatBushDestroyCommandData(Cell cell, int catBushGrassGradation, bool disabledGrass);
