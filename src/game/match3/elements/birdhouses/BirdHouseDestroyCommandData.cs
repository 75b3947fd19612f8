using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.BirdHouses;

/// <summary>Which bird house has been destroyed.</summary>
public sealed record BirdHouseDestroyCommandData(Cell cell);
