/*
 * Reads the colour from the jar's own data instead of the bottle's; when that is missing, hits
 * from beside do nothing.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Bottles;

/// <summary>The gift bottle.</summary>
public sealed class BottleV2DamageBehaviour(Cell cell, Action changeCellModifierHitPoints)
    : BaseBottleDamageBehaviour(cell, changeCellModifierHitPoints)
{
    protected override GemColors? getColor(Cell bottle) => bottle.bottleV2AdditionalData?.color;
}
