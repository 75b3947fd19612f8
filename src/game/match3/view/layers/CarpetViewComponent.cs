/*
 * Joins carpet cells with their carpet neighbours; the base classes do the rest.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>A carpet on a cell.</summary>
public sealed class CarpetViewComponent : ExpandableCellViewComponent
{
    protected override CellModifierTypes kModifierType => CellModifierTypes.CARPET;
}
