using Velmora.Game.Economy;

namespace Velmora.Tools.Life;

/// <summary>Compares what the deeds of a frame must cost and bring with what has become of the whole purse.</summary>
public sealed class Ledger(PriceList prices)
{
    private int _livesSince;

    /// <summary>Called in every frame: lives go on coming back after the clock was set back.</summary>
    public void followClock(int now) => _livesSince = Math.Min(_livesSince, now);

    /// <summary>The next life is counted from here.</summary>
    public void noteLives(int now) => _livesSince = now;

    /// <summary>Tells <paramref name="complain"/> each good that the deeds don't explain to the last piece.</summary>
    public void check(Purse before, Purse after, List<Deed> deeds, Happenings seen, Action<string> complain)
    {
        foreach (var good in Purse.all)
        {
            var (due, found) = (deeds.Sum(deed => deed.changes.GetValueOrDefault(good)), after[good] - before[good]);
            if (good < Good.Lives || good is Good.PiggyBank or Good.Promises)
            {
                if (due != found)
                    complain(describe(deeds, good, $"{due:+0;-0;0}", $"{found:+0;-0;0}"));
            }
            else if (good == Good.Lives)
            {
                if (findFaultOfLives(before, found, due, deeds, seen) is { } expected)
                    complain(describe(deeds, good, expected, $"{found:+0;-0;0}"));
            }
            else if (Purse.isTimed(good) && !isRightTime(before[good], after[good], due, seen.now)
                && !isRightTime(before[good] + seen.clockStep, after[good], due, seen.now)
                && !(due == 0 && isGivenBack(before[good] + seen.clockStep, after[good], seen)))
            {
                complain(describe(deeds, good, $"{due} s", $"{after[good] - Math.Max(before[good], seen.now)} s"));
            }
        }
        foreach (var (id, source, _) in seen.rewards)
            if (!prices.isPrizeOf(source, id))
                complain($"{source} has given {prices.reward(id, source)}, which is none of its prizes");
    }

    private static string describe(List<Deed> deeds, Good good, string due, string found) =>
        $"{(deeds.Count > 0 ? string.Join(" and ", deeds) : "Nothing that has a price")}: {good} had to change by {due}, and changed by {found}";

    /// <summary>What is won for a time is added to what is left. A time that is over may be forgotten.</summary>
    private static bool isRightTime(int before, int after, int seconds, int now) =>
        seconds == 0 ? after == before || after == 0 && before <= now + 1 : Math.Abs(Math.Max(before, now) + seconds - after) <= 1;

    /// <summary>What a wrong clock has taken while the game was closed comes back when it is set right.</summary>
    private static bool isGivenBack(int before, int after, Happenings seen) =>
        seen.clockStep < 0 && after >= before && after <= Math.Max(before, seen.now) - seen.clockStep + 1;

    /// <summary>What should have become of the lives, or null when it is right. They also come with the time.</summary>
    private string? findFaultOfLives(Purse before, int found, int due, List<Deed> deeds, Happenings seen)
    {
        var missing = Math.Max(0, LivesManager.MAX_LIVES - before[Good.Lives]);
        if (deeds.Exists(static deed => deed.fillsLives))
            return found == missing + due ? null : $"{missing + due:+0;-0;0}";
        var mustLose = seen.losses > 0 && !seen.isSpecialLevel && before[Good.UnlimitedLives] == 0 && before[Good.Lives] > 0;
        if (mustLose)
            return found == due - 1 ? null : $"{due - 1:+0;-0;0}";
        var grown = found - due;
        if (grown < 0)
            return grown == -1 && (seen.isNewSession || !seen.hasSeenLevel) ? null : $"{due:+0;-0;0}";
        return grown <= missing && grown <= 1 + Math.Max(0, seen.now - _livesSince) / prices.secondsPerLife ? null : $"{due:+0;-0;0}";
    }
}
