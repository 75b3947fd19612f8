/*
 * Turns tuples of offsets into the move tables, keyed by index and then by turn.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Moves;

internal static class PossibleTableBuilder
{
    /// <summary>Adds the turned copies of one move under the next index.</summary>
    internal static void add(Dictionary<int, Dictionary<Directions, PossibleCombination>> table, PossSearchType search,
        params (Directions turn, GridPosition to, GridPosition[] neighbors, int moving)[] entries)
    {
        var turns = new Dictionary<Directions, PossibleCombination>();
        foreach (var (turn, to, neighbors, moving) in entries)
            turns.Add(turn, new PossibleCombination(to, neighbors, moving, search));
        // Count is the next free index, so calls fill 0, 1, 2 and so on, and reordering them
        // renumbers the moves.
        table.Add(table.Count, turns);
    }
}
