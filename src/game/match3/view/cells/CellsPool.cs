using Velmora.Game.Core.Ui;

namespace Velmora.Game.Match3.View.Cells;

/// <summary>Lends the pictures of cells, so that a level makes only those that the levels before it didn't need.</summary>
public sealed class CellsPool : Component
{
    [Field] private ObjectPool _pool = null!;

    /// <summary>A bare cell below that parent, switched on.</summary>
    public CellViewComponent createCell(Transform parent)
    {
        var cell = _pool.getObject();
        cell.transform.setParent(parent, false);
        cell.setActive(true);
        return cell.get<CellViewComponent>()!;
    }

    public void returnCell(CellViewComponent cell)
    {
        cell.sceneObject.setActive(false);
        _pool.returnObjectToPool(cell.sceneObject);
    }
}
