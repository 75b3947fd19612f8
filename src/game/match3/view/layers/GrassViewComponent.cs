using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>Grass on a cell, short or high.</summary>
public sealed class GrassViewComponent : TwoLevelViewComponent
{
    protected override CellModifierTypes kModifierType => CellModifierTypes.GRASS;
}
