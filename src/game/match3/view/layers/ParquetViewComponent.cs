using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>Parquet on a cell, light or dark.</summary>
public sealed class ParquetViewComponent : TwoLevelViewComponent
{
    protected override CellModifierTypes kModifierType => CellModifierTypes.PARQUET;
}
