namespace Velmora.Game.Match3.Elements.Descriptions;

/// <summary>The hit points that an element can have in a level of ours.</summary>
/// <param name="areShown">Whether its picture follows them.</param>
public sealed record HitPoints(int least, int most, bool areShown = true);
