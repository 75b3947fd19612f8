using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Moves;

internal static class ReadyTableBuilder
{
    /// <summary>Adds the turned copies of one shape under the next index.</summary>
    internal static void add(Dictionary<int, Dictionary<Directions, GridPosition[]>> table,
        params (Directions turn, GridPosition[] cells)[] entries)
    {
        var turns = new Dictionary<Directions, GridPosition[]>();
        foreach (var (turn, cells) in entries)
            turns.Add(turn, cells);
        table.Add(table.Count, turns);
    }
}
