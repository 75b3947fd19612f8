using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Matching.Moves;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching;

/// <summary>A shape that one swap completes, as offsets from an anchor piece.</summary>
public sealed class PossibleCombination
{
    /// <summary>Where the moving piece goes.</summary>
    public readonly GridPosition switchPosition;

    /// <summary>The other pieces of the shape, before the swap.</summary>
    public readonly GridPosition[] neighbors;

    /// <summary>The other pieces of the shape, in the pair type of the fill.</summary>
    public readonly FastVector2Int[] fastNeighbours;

    /// <summary>The offsets that lie within three cells, as bits of a <see cref="ColorWindow"/>.</summary>
    internal readonly ulong closeNeighbors;

    /// <summary>Those of them that lie within two cells.</summary>
    internal readonly ulong nearNeighbors;

    public readonly PossSearchType searchType;

    /// <summary>Which neighbour moves; -1 when the anchor itself does.</summary>
    public readonly int indexOfNeibourSwitch;

    public PossibleCombination(GridPosition switchPos, GridPosition[] neighb, int index, PossSearchType search)
    {
        switchPosition = switchPos;
        searchType = search;
        indexOfNeibourSwitch = index;
        neighbors = [.. neighb];
        fastNeighbours = Array.ConvertAll(neighb, offset => new FastVector2Int(offset.x, offset.y));
        closeNeighbors = ColorWindow.bitsOf(neighb);
        nearNeighbors = ColorWindow.bitsOf(Array.FindAll(neighb, static offset => offset is { x: >= -2 and <= 2, y: >= -2 and <= 2 }));
    }

    /// <summary>The moving piece's cell when the anchor stands at a position, or none.</summary>
    public Cell? getTargetCell(LevelModel model, GridPosition currentPosition)
    {
        var (x, y) = currentPosition;
        if (indexOfNeibourSwitch != -1)
        {
            x += neighbors[indexOfNeibourSwitch].x;
            y += neighbors[indexOfNeibourSwitch].y;
        }
        return model.getCell(x, y);
    }
}
