using Velmora.Tools.Bot;

namespace Velmora.Tools.Levels.Composing;

/// <summary>What makes one level better than another, in figures. All are 0 for a perfect one and add up.</summary>
public static class Judge
{
    private const int FEWEST_MOVES = 16;
    private const int MOST_MOVES = 34;

    private const double MOST_RESHUFFLES = 0.08;
    private const double WIDEST_GAP = 0.6;
    private const double MOST_LUCK = 1.6;
    private const double SLOWEST_OPENING = 0.5;

    /// <summary>A level that is off in one of these is not taken, whatever else it has.</summary>
    public const double REFUSED = 100;

    public static double weigh(Trial trial, Band band, int moves, bool isSymmetric)
    {
        var won = trial.percentWon(moves);
        if (!trial.isSound || trial.reshuffles > MOST_RESHUFFLES || moves is < FEWEST_MOVES or > MOST_MOVES || !band.holds(won)
            || trial.gap > WIDEST_GAP || trial.luck > MOST_LUCK || trial.openingAt(moves) < SLOWEST_OPENING)
            return REFUSED;
        // Goals that end close together, and losses that end close to the goal.
        var faults = 2 * Math.Max(0, trial.gap - 0.2) + 4 * Math.Max(0, trial.shortAfter(moves) - 0.08);
        // An opening that shows what to do, and skill before luck.
        faults += 1.5 * Math.Max(0, 0.8 - trial.openingAt(moves)) + Math.Max(0, trial.luck - 0.6);
        return faults + (isSymmetric ? 0 : 0.15) + 2 * Math.Abs(won - band.aim) / (band.most - band.least) * 0.2;
    }
}
