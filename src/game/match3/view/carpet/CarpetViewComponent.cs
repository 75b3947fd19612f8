using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Layers;

namespace Velmora.Game.Match3.View.Carpet;

/// <summary>A carpet on a cell.</summary>
public sealed class CarpetViewComponent : ExpandableCellViewComponent
{
    protected override CellModifierTypes kModifierType => CellModifierTypes.CARPET;
}
