using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Pies;

/// <summary>A bomb pie takes every hit that reaches its cell.</summary>
public sealed class BombPieDamageBehaviour(Cell cell, Action changeCellModifierHitPoints)
    : BasePieDamageBehaviour(cell, CellModifierTypes.BOMB_PIE, cell.levelModel.bombPieQueue, changeCellModifierHitPoints);
