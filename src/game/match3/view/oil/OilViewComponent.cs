/*
 * Ties the inherited expandable cell view to the oil modifier by overriding its type alone.
 */
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Layers;

namespace Velmora.Game.Match3.View.Oil;

/// <summary>A spill on a cell.</summary>
public sealed class OilViewComponent : ExpandableCellViewComponent
{
    protected override CellModifierTypes kModifierType => CellModifierTypes.OIL;
}
