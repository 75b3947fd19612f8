using Newtonsoft.Json;

namespace Velmora.Game.Match3.Model;

/// <summary>An element that covers several cells, to the right of and below the cell that lists it.</summary>
[method: JsonConstructor]
public sealed class CompositeItem(int type, SimpleVectorInt? size)
{
    public int type = type;
    public SimpleVectorInt? size = size;

    [JsonIgnore]
    public CellModifierTypes cellModifierType => (CellModifierTypes)type;

    /// <summary>The covered cells of an item at that root, column by column.</summary>
    public List<GridPosition> getCoveredPositions(GridPosition root)
    {
        var covered = new List<GridPosition>();
        for (var x = 0; x < size?.x; x++)
            for (var y = 0; y < size.y; y++)
                covered.Add(root + (x, y));
        return covered;
    }
}
