using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Pies;

/// <summary>A bomb pie bursts in the manner of a pie, in a queue of its own.</summary>
public sealed class BombPieDestroyCommand : PieDestroyCommand
{
    protected override CellModifierTypes type => CellModifierTypes.BOMB_PIE;
}
