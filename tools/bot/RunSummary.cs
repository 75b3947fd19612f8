/*
 * Boils the results of one level down to a printed line: moves left come from wins, missing goals
 * from the other games, time and reshuffles from all. It needs at least one result, as an average
 * of none throws.
 */
namespace Velmora.Tools.Bot;

/// <summary>What many games of one level say about it.</summary>
public sealed class RunSummary(IReadOnlyCollection<GameResult> results)
{
    private readonly List<GameResult> _wins = [.. results.Where(result => result.outcome == Outcome.Won)];

    /// <summary>
    /// From 0 to 1; the P0 format makes it a percentage.
    /// </summary>
    public double shareWon => (double)_wins.Count / results.Count;

    public override string ToString()
    {
        var (left, spread) = measure(_wins.Select(win => (double)win.movesLeft));
        var (missing, _) = measure(results.Where(result => result.outcome != Outcome.Won).Select(loss => (double)loss.missing));
        var time = TimeSpan.FromSeconds(results.Average(result => result.seconds));
        return $"{shareWon,4:P0}  {left,4:0.0} ± {spread,-3:0.0}  {missing,5:0.0}  {results.Average(result => result.reshuffles),8:0.00}  {time:m\\:ss}";
    }

    /// <summary>The average and the standard deviation; zeros for nothing.</summary>
    private static (double average, double spread) measure(IEnumerable<double> values)
    {
        var all = values.ToList();
        // A level without wins, or without losses, prints zeros.
        if (all.Count == 0)
            return default;
        var average = all.Average();
        // Divides by the full count: 2 and 4 give average 3, spread 1.
        return (average, Math.Sqrt(all.Average(value => (value - average) * (value - average))));
    }
}
