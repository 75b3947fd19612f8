using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching;

/// <summary>A shape that one swap completes, as offsets from an anchor piece.</summary>
public sealed class PossibleCombination
{
    /// <summary>Where the moving piece goes.</summary>
    public readonly GridPosition switchPosition;

    /// <summary>The other pieces of the shape, before the swap.</summary>
    public readonly GridPosition[] neighbors;

    /// <summary>The same offsets in the pair type of the fill.</summary>
    public readonly FastVector2Int[] fastNeighbours;

    /// <summary>The offsets that lie within two cells, as bits of <see cref="bitOf"/>.</summary>
    internal readonly uint nearNeighbors;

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
        foreach (var offset in neighb)
            nearNeighbors |= bitOf(offset);
    }

    /// <summary>One bit for each offset of up to two cells either way, none for those that are farther.</summary>
    internal static uint bitOf(GridPosition offset) =>
        Math.Abs(offset.x) <= 2 && Math.Abs(offset.y) <= 2 ? 1u << ((offset.x + 2) * 5 + offset.y + 2) : 0;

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
