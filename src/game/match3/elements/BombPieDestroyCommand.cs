namespace Velmora.Game.Match3.Elements;

/// <summary>Deals with an eaten bomb pie, in the manner of a pie.</summary>
public sealed class BombPieDestroyCommand : PieDestroyCommand;
