namespace Velmora.Game.Match3.Model;

/// <summary>Which bird house has been destroyed.</summary>
public sealed record BirdHouseDestroyCommandData(Cell cell);
