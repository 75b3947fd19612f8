using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Matching.Moves.ReadyTableBuilder;

namespace Velmora.Game.Match3.Matching.Moves;

/// <summary>Finished lines of four around an anchor. Entries name the cells beside the anchor.</summary>
public sealed class ReadyRocketPatterns
{
    /// <summary>By index, then by turn; filled by <see cref="init"/>.</summary>
    public readonly Dictionary<int, Dictionary<Directions, GridPosition[]>> patterns = [];

    public void init()
    {
        add(patterns,
            (Directions.DOWN, [(0, 1), (0, 2), (0, 3)]),
            (Directions.LEFT, [(-1, 0), (-2, 0), (-3, 0)]),
            (Directions.UP, [(0, -1), (0, -2), (0, -3)]),
            (Directions.RIGHT, [(1, 0), (2, 0), (3, 0)]));
        add(patterns,
            (Directions.DOWN, [(0, 1), (0, 2), (0, -1)]),
            (Directions.LEFT, [(-1, 0), (-2, 0), (1, 0)]),
            (Directions.UP, [(0, -1), (0, -2), (0, 1)]),
            (Directions.RIGHT, [(1, 0), (2, 0), (-1, 0)]));
    }
}
