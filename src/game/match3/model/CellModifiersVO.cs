namespace Velmora.Game.Match3.Model;

/// <summary>The elements that a new cell gets, with the items that span several cells.</summary>
public sealed class CellModifiersVO : ModifiersVO<CellModifier>
{
    /// <summary>For each spanning element that covers the cell, its root cell.</summary>
    public Dictionary<CellModifierTypes, GridPosition> compositeRootItemCoord = [];

    /// <summary>For each spanning element that covers the cell, all cells that it covers.</summary>
    public Dictionary<CellModifierTypes, List<GridPosition>> connectedCellsCoord = [];
}
