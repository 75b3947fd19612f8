namespace Velmora.Game.Match3.View.Flights;

/// <summary>One icon of the panel of goals, and the picture that it showed when the level began.</summary>
public readonly record struct TargetData(Transform transComp, Sprite? sprite);
