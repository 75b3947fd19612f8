using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Pies;

/// <summary>A pie has a slice of each colour of the level, which only that colour takes.</summary>
public sealed class PieDamageBehaviour(Cell cell, Action changeCellModifierHitPoints)
    : BasePieDamageBehaviour(cell, CellModifierTypes.PIE, cell.levelModel.pieQueue, changeCellModifierHitPoints)
{
    protected override bool canReduceHp(CellModifier pie, GemColors color) => pie.hasSlice(color);

    protected override void reduceHp(CellModifier pie, GemColors color) => pie.takeSlice(color);
}
