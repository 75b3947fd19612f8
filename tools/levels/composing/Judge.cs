using Velmora.Game.Match3.Model;
using Velmora.Tools.Bot;

namespace Velmora.Tools.Levels.Composing;

/// <summary>What makes one level better than another, in figures. All are 0 for a perfect one and add up.</summary>
public static class Judge
{
    public const int FEWEST_MOVES = 16;
    public const int MOST_MOVES = 34;

    private const double MOST_RESHUFFLES = 0.08;
    private const double WIDEST_GAP = 0.6;
    private const double MOST_LUCK = 1.6;
    private const double SLOWEST_OPENING = 0.5;

    /// <summary>Empty cells, of which a player sees a hole in the field.</summary>
    private const double LARGEST_DROUGHT = 0.8;

    private const int BLIND_GAMES = 20;

    /// <summary>A level that is off in one of these is not taken, whatever else it has.</summary>
    public const double REFUSED = 100;

    public static double weigh(Trial trial, Band band, int moves, bool isSymmetric)
    {
        if (findRefusal(trial, band, moves) != null)
            return REFUSED;
        var won = trial.percentWon(moves);
        // Goals that end close together, and losses that end close to the goal.
        var faults = 2 * Math.Max(0, trial.gap - 0.2) + 4 * Math.Max(0, trial.shortAfter(moves) - 0.08);
        // An opening that shows what to do, and skill before luck.
        faults += 1.5 * Math.Max(0, 0.8 - trial.openingAt(moves)) + Math.Max(0, trial.luck - 0.6);
        return faults + (isSymmetric ? 0 : 0.15) + 2 * Math.Abs(won - band.aim) / (band.most - band.least) * 0.2;
    }

    /// <summary>Why a level can't be taken with those moves; null when it can.</summary>
    public static string? findRefusal(Trial trial, Band band, int moves) =>
        !trial.isSound ? "it has a fault"
        : trial.droughtIn(moves) > LARGEST_DROUGHT ? "cells run empty"
        : trial.reshuffles > MOST_RESHUFFLES ? "too many reshuffles"
        : moves is < FEWEST_MOVES or > MOST_MOVES ? $"it takes {moves} moves"
        : !band.holds(trial.percentWon(moves)) ? "off its band"
        : trial.gap > WIDEST_GAP ? "one goal ends long before the other"
        : trial.luck > MOST_LUCK ? "luck decides"
        : trial.openingAt(moves) < SLOWEST_OPENING ? "nothing happens at first"
        : null;

    /// <summary>Whether someone who takes any move wins more than half of his games. Where he does, there is nothing to find out.</summary>
    public static bool playsItself(LevelRun run, int id, LevelVO level) =>
        run.measure(id, level, BLIND_GAMES, player: PlayerKinds.Random).Count(static game => game.outcome == Outcome.Won) > BLIND_GAMES / 2;
}
