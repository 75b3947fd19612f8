using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Matching.Moves.ReadyTableBuilder;

namespace Velmora.Game.Match3.Matching.Moves;

/// <summary>The four squares that have the anchor as a corner. Entries name the cells beside the anchor.</summary>
public sealed class ReadyGliderPatterns
{
    /// <summary>By index, then by turn; filled by <see cref="init"/>.</summary>
    public readonly Dictionary<int, Dictionary<Directions, GridPosition[]>> patterns = [];

    public void init()
    {
        add(patterns,
            (Directions.DOWN, [(1, 0), (0, 1), (1, 1)]),
            (Directions.LEFT, [(-1, 0), (0, 1), (-1, 1)]),
            (Directions.UP, [(-1, 0), (0, -1), (-1, -1)]),
            (Directions.RIGHT, [(0, -1), (1, 0), (1, -1)]));
    }
}
