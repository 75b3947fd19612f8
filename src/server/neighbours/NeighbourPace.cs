using Velmora.Game.Core.Time;

namespace Velmora.Server.Neighbours;

/// <summary>When a neighbour wins levels: in sittings of a few, with pauses and nights. It follows from the seed alone.</summary>
public static class NeighbourPace
{
    private const int HOUR = TimeUtils.SECONDS_IN_AN_HOUR;
    private const int DAY = 24 * HOUR;
    private const int NIGHT = 8 * HOUR;
    private const int LONGEST_SITTING = 5;
    private const int FIRST_MINUTES = 600;

    /// <summary>How many levels are won after so many seconds. It never falls.</summary>
    public static int wins(long seed, double levelsADay, int seconds) => moments(seed, levelsADay, seconds).Count();

    /// <summary>The seconds since the beginning at which levels are won, in order, up to a limit.</summary>
    public static IEnumerable<int> moments(long seed, double levelsADay, int seconds)
    {
        var chance = new Chance(unchecked((ulong)seed));
        var (headStart, bedtime) = (chance.unit(), chance.range(3 * HOUR, 12 * HOUR));
        for (var day = 0; day <= seconds / DAY; day++)
        {
            var levels = (int)(headStart + (day + 1) * levelsADay) - (int)(headStart + day * levelsADay);
            foreach (var moment in playDay(chance, levels, bedtime, isFirst: day == 0))
                if (day * DAY + moment <= seconds)
                    yield return day * DAY + moment;
        }
    }

    private static List<int> playDay(Chance chance, int levels, int bedtime, bool isFirst)
    {
        var moments = new List<int>();
        while (moments.Count < levels)
        {
            // Some play as the heat begins, so that the player's first sitting has company.
            var time = isFirst && moments.Count == 0 && chance.happens(0.6)
                ? chance.range(0, FIRST_MINUTES)
                : chance.range(0, DAY - NIGHT - HOUR);
            if (time > bedtime)
                time += NIGHT;
            for (var left = Math.Min(chance.range(2, LONGEST_SITTING + 1), levels - moments.Count); left > 0; left--)
                moments.Add(time += chance.range(150, 420));
        }
        moments.Sort();
        return moments;
    }
}
