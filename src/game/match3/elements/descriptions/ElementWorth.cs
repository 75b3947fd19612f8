namespace Velmora.Game.Match3.Elements.Descriptions;

/// <summary>How much more a field must offer for an element. Too much lets bonuses fall in all the time.</summary>
/// <param name="isPerHit">Whether it counts for each hit point, or once.</param>
public readonly record struct ElementWorth(float worth, bool isPerHit = true);
