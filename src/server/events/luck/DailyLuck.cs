using Velmora.Game.Core.Time;
using Velmora.Server.Neighbours;

namespace Velmora.Server.Events.Luck;

/// <summary>Where the sender of a request stands in the sequence of days. A day that is missed costs nothing: the sequence waits.</summary>
public sealed class DailyLuck
{
    private const int DAY = TimeUtils.SECONDS_IN_A_DAY;

    private readonly CommandRequest _request;
    private readonly int _now;
    private readonly int _claimedOn;

    public DailyLuck(CommandRequest request)
    {
        // Days begin at the midnight that the events status counts down to.
        (_request, _now) = (request, WorldClock.now(request) - TimeUtils.SECONDS_BEHIND_IN_PACIFIC_TIME);
        var row = request.database.find("SELECT day, claimed_on FROM daily_luck WHERE player_id = @0", request.playerId);
        (nextDay, _claimedOn) = (row?.number("day") ?? 1, row?.number("claimed_on") ?? 0);
    }

    /// <summary>The day whose reward is claimed next, from 1.</summary>
    public int nextDay { get; }

    public bool isClaimedToday => _claimedOn >= _now / DAY;

    public int today => !isClaimedToday ? nextDay : nextDay == 1 ? DailyLuckPlan.DAYS : nextDay - 1;

    public int secondsToTomorrow => DAY - _now % DAY;

    public void claim() => store(nextDay % DailyLuckPlan.DAYS + 1, _now / DAY);

    /// <summary>Makes it that day, not yet claimed.</summary>
    public void setDay(int day) => store(day, 0);

    private void store(int day, int claimedOn) =>
        _request.database.run("INSERT OR REPLACE INTO daily_luck VALUES (@0, @1, @2)", _request.playerId, day, claimedOn);
}
