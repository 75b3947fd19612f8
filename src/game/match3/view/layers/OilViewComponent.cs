using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>A spill on a cell.</summary>
public sealed class OilViewComponent : ExpandableCellViewComponent
{
    protected override CellModifierTypes kModifierType => CellModifierTypes.OIL;
}
