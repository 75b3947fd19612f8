/*
 * Leaves hits to the shared spanning behaviour, and supplies only the bush's modifier type and its
 * time of 1.3 seconds.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.CatBushes;

public sealed class CatBushDamageBehaviour(Cell cell, Action changeCellModifierHitPoints)
    : SpanningDamageBehaviour(cell, CellModifierTypes.CAT_BUSH, CAT_BUSH_DAMAGE_TIME, changeCellModifierHitPoints)
{
    /// <summary>Seconds.</summary>
    public const float CAT_BUSH_DAMAGE_TIME = 1.3f;
}
