namespace Velmora.Game.Match3.Model;

/// <summary>Makes the pictures of what a field holds. A field without a screen has none.</summary>
public interface IFieldViews
{
    /// <summary>The cell is set up, its elements and piece are still to come.</summary>
    ICellView createCellView(Cell cell);

    /// <summary>
    /// The picture of a new element of a cell, or null for one that is never seen.
    /// One that spans several cells has it on its root cell.
    /// </summary>
    IModifierView? createModifierView(Cell cell, CellModifier modifier);

    IEntityView createEntityView(Entity entity);

    IModifierView? createCoverView(Entity entity, EntityModifier modifier);

    /// <summary>The level is over and its cells are cleared: takes down what is left of its field.</summary>
    void destroyView();
}
