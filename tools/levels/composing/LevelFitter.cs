using System.Text.RegularExpressions;
using Velmora.Game.Match3.Model;
using Velmora.Tools.Bot;

namespace Velmora.Tools.Levels.Composing;

/// <summary>
/// Gives levels the moves that make them as hard as their kind should be. One run with plenty of moves tells about how many these are; but
/// the refill keeps an eye on the moves that are left, so that only games with that very number say how many are won.
/// </summary>
public sealed partial class LevelFitter(LevelFolder folder, ComposedList list, TextWriter output)
{
    private const int MOST_STEPS = 5;

    private readonly LevelRun _run = new();
    private readonly Road _road = new();

    /// <summary>How many games tell the moves. With a few hundred, a level fits those and no others.</summary>
    public int games { get; init; } = 1000;

    /// <summary>Answers whether the level is in its band now. One that would need too few or too many moves stays as it is.</summary>
    public bool fit(int id)
    {
        var level = LevelText.read(folder.pathOf($"{id}")).data!;
        if (_road.bandOf(id, level) is not { } band)
            return true;
        var trial = new Trial(_run, id, level, games, band.player);
        var (moves, won) = refine(id, level, band, trial.fitMoves(band));
        if (Judge.findRefusal(trial, band, moves) is { } refusal)
            output.WriteLine($"{id}: {refusal} ({band.name}, {trial.describe(moves)})");
        if (!band.holds(won) || moves is < Judge.FEWEST_MOVES or > Judge.MOST_MOVES)
        {
            output.WriteLine($"{id}: off its band, with {won:0} % of the games won in {moves} moves");
            return false;
        }
        if (moves == level.countOfMoves)
            return true;
        output.WriteLine($"{id}: {moves} moves instead of {level.countOfMoves}, {won:0} %");
        var before = LevelDrawing.draw(level);
        var drawing = Moves().Replace(before, $"moves {moves}", 1);
        if (!folder.make($"{id}", drawing))
            return false;
        if (list.find(id) is { } entry && entry.mark == ComposedList.markOf(before))
            list.set(id, entry with { mark = ComposedList.markOf(drawing) });
        return true;
    }

    /// <summary>Goes from a number of moves to the one with which the share of wins is nearest to the aim.</summary>
    private (int moves, double won) refine(int id, LevelVO level, Band band, int first)
    {
        var known = new Dictionary<int, double>();
        for (var moves = first; known.Count < MOST_STEPS && !known.ContainsKey(moves); moves += known[moves] > band.aim ? -1 : 1)
            known[moves] = measure(moves);
        return known.Select(static pair => (pair.Key, pair.Value))
            .MinBy(pair => Math.Abs(pair.Value - band.aim) + (band.holds(pair.Value) ? 0 : 100));

        double measure(int moves)
        {
            var before = level.countOfMoves;
            level.countOfMoves = moves;
            var results = _run.measure(id, level, games, player: band.player);
            level.countOfMoves = before;
            return 100.0 * results.Count(static game => game.outcome == Outcome.Won) / games;
        }
    }

    [GeneratedRegex(@"^moves \d+", RegexOptions.Multiline)]
    private static partial Regex Moves();
}
