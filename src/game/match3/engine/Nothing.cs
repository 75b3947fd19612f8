namespace Velmora.Game.Match3.Engine;

/// <summary>What a field command takes that needs no data, and what one answers that has no result.</summary>
public readonly record struct Nothing;
