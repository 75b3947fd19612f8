using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Layers;

namespace Velmora.Game.Match3.View.CatBushes;

/// <summary>Grass on a cell, short or high.</summary>
public sealed class GrassViewComponent : TwoLevelViewComponent
{
    protected override CellModifierTypes kModifierType => CellModifierTypes.GRASS;
}
