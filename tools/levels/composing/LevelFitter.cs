using System.Text.RegularExpressions;
using Velmora.Tools.Bot;

namespace Velmora.Tools.Levels.Composing;

/// <summary>Gives levels the moves that make them as hard as their kind should be.</summary>
public sealed partial class LevelFitter(LevelFolder folder, ComposedList list, TextWriter output)
{
    private readonly LevelRun _run = new();
    private readonly Road _road = new();

    /// <summary>How many games tell the moves.</summary>
    public int games { get; init; } = 400;

    /// <summary>Answers whether the level is in its band now. One that would need too few or too many moves stays as it is.</summary>
    public bool fit(int id)
    {
        var level = LevelText.read(folder.pathOf($"{id}")).data!;
        if (_road.bandOf(id, level) is not { } band)
            return true;
        var trial = new Trial(_run, id, level, games, band.player);
        var moves = trial.fitMoves(band);
        if (Judge.findRefusal(trial, band, moves) is { } refusal)
            output.WriteLine($"{id}: {refusal} ({band.name}, {trial.describe(moves)})");
        if (!band.holds(trial.percentWon(moves)) || moves is < Judge.FEWEST_MOVES or > Judge.MOST_MOVES)
            return false;
        if (moves == level.countOfMoves)
            return true;
        output.WriteLine($"{id}: {moves} moves instead of {level.countOfMoves}");
        var before = LevelDrawing.draw(level);
        var drawing = Moves().Replace(before, $"moves {moves}", 1);
        if (!folder.make($"{id}", drawing))
            return false;
        if (list.find(id) is { } entry && entry.mark == ComposedList.markOf(before))
            list.set(id, entry with { mark = ComposedList.markOf(drawing) });
        return true;
    }

    [GeneratedRegex(@"^moves \d+", RegexOptions.Multiline)]
    private static partial Regex Moves();
}
