/*
 * Supplies the bottle's colour to the shared hit test; without bottle data it is null, and hits
 * from beside do nothing.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Bottles;

public sealed class BottleDamageBehaviour(Cell cell, Action changeCellModifierHitPoints)
    : BaseBottleDamageBehaviour(cell, changeCellModifierHitPoints)
{
    protected override GemColors? getColor(Cell bottle) => bottle.bottleAdditionalData?.color;
}
