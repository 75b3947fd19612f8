using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Bot;

/// <summary>Holds levels against their bands, by the games of the player whom each band names.</summary>
public sealed class RoadSurvey(Road road, int games, TextWriter output)
{
    private const int PLENTY_OF_MOVES = 45;
    private const double MOST_RESHUFFLES = 0.1;
    private const int PERCENT_A_LETTER = 2;

    /// <summary>
    /// How many times as many games speak of a level that seems off its band. Chance alone moves the share of a few hundred by 5 %, a
    /// third of a band.
    /// </summary>
    private const int SECOND_LOOK = 4;

    private readonly LevelRun _run = new();

    /// <summary>The first game's seed; the others follow it.</summary>
    public ulong firstSeed { get; init; }

    /// <summary>Prints a line for each level, with its place on the curve. Answers whether all are as they should be.</summary>
    public bool drawCurve(IEnumerable<int> levels)
    {
        output.WriteLine("level  kind        moves   won  short  shuffles  0 %                     50 %                  100 %");
        return levels.Count(id => !drawLevel(id)) == 0;
    }

    /// <summary>
    /// Prints the moves that bring each level nearest to the aim of its band. A game depends little on the moves that are left, so one run
    /// with plenty of them tells about how every smaller number would have ended.
    /// </summary>
    public bool fitMoves(IEnumerable<int> levels)
    {
        output.WriteLine("level  kind        moves   won  shuffles  moves for 10, 50 and 90 %");
        return levels.Count(id => !fitLevel(id)) == 0;
    }

    /// <summary>Of the moves that each game needed, the limit under which the share of wins is nearest to the aim.</summary>
    public static int chooseMoves(IReadOnlyCollection<int> needed, Band band) =>
        Enumerable.Range(1, PLENTY_OF_MOVES)
            .MinBy(moves => percentWon(needed, moves) is var won && band.holds(won)
                ? Math.Abs(won - band.aim)
                : 100 + Math.Abs(won - band.aim));

    private bool drawLevel(int id)
    {
        var level = LevelRun.readLevel(id);
        var band = road.bandOf(id, level);
        var results = measure(id, level, band, firstSeed, games);
        if (band?.holds(percentWon(results)) == false)
            results = [.. results, .. measure(id, level, band, firstSeed + (ulong)games, (SECOND_LOOK - 1) * games)];
        var won = percentWon(results);
        var losses = results.Where(static game => game.outcome != Outcome.Won).ToList();
        var missing = losses.Select(loss => (double)loss.missing / Math.Max(1, loss.wanted)).Order().ElementAtOrDefault(losses.Count / 2);
        var reshuffles = results.Average(game => game.reshuffles);
        if (band == null)
        {
            output.WriteLine($"{id,5}  {"bonus",-10}  {level.countOfMoves,5}  {"",11}  {reshuffles,8:0.00}  gives {results.Average(game => game.wanted - game.missing):0} crystals");
            return isSound(results);
        }
        var remark = (band.holds(won) ? "" : "  off its band") + (reshuffles < MOST_RESHUFFLES ? "" : "  too many reshuffles");
        output.WriteLine($"{id,5}  {band.name,-10}  {level.countOfMoves,5}  {won,4:0}  {missing,5:P0}  {reshuffles,8:0.00}  {drawPoint(band, won)}{remark}");
        return isSound(results) && remark == "";
    }

    private bool fitLevel(int id)
    {
        var level = LevelRun.readLevel(id);
        if (road.bandOf(id, level) is not { } band)
            return true;
        level.countOfMoves = PLENTY_OF_MOVES;
        var results = measure(id, level, band, firstSeed, games);
        var needed = results.Select(game => game.outcome == Outcome.Won ? PLENTY_OF_MOVES - game.movesLeft : PLENTY_OF_MOVES + 1)
            .Order().ToList();
        var moves = chooseMoves(needed, band);
        output.WriteLine(
            $"{id,5}  {band.name,-10}  {moves,5}  {percentWon(needed, moves),4:0}  {results.Average(game => game.reshuffles),8:0.00}"
            + $"  {needed[games / 10]} {needed[games / 2]} {needed[games * 9 / 10]}");
        return isSound(results) && band.holds(percentWon(needed, moves));
    }

    private GameResult[] measure(int id, LevelVO level, Band? band, ulong seed, int count) =>
        _run.measure(id, level, count, seed, band?.player ?? PlayerKinds.Careful);

    private bool isSound(GameResult[] results)
    {
        if (Array.Find(results, game => game.isFaulty) is not { } fault)
            return true;
        output.WriteLine($"       {results.Count(game => game.isFaulty)} faulty, such as game {fault.seed}: {fault.outcome} {fault.error}");
        return false;
    }

    private static double percentWon(GameResult[] results) =>
        100.0 * results.Count(static game => game.outcome == Outcome.Won) / results.Length;

    private static double percentWon(IReadOnlyCollection<int> needed, int moves) =>
        100.0 * needed.Count(count => count <= moves) / needed.Count;

    private static string drawPoint(Band band, double won) => string.Concat(Enumerable.Range(0, 100 / PERCENT_A_LETTER + 1)
        .Select(place => place == (int)Math.Round(won / PERCENT_A_LETTER) ? 'O' : band.holds(place * PERCENT_A_LETTER) ? '-' : ' '));
}
