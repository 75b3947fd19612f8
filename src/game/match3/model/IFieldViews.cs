namespace Velmora.Game.Match3.Model;

/// <summary>Makes the pictures of what a field holds. A field without a screen has none.</summary>
public interface IFieldViews
{
    /// <summary>The cell is set up, its elements and piece are still to come.</summary>
    ICellView createCellView(Cell cell);

    /// <summary>The picture of a new element of a cell, or null for one that is never seen.</summary>
    IModifierView? createModifierView(Cell cell, CellModifier modifier);

    /// <summary>The one picture of an element that covers several cells, for its root cell.</summary>
    ICompositeItemView? createCompositeItemView(Cell rootCell, CellModifier modifier);

    IEntityView createEntityView(Entity entity);

    IModifierView createCoverView(Entity entity, EntityModifier modifier);
}
