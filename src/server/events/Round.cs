using System.Collections.Concurrent;
using Velmora.Game.Core.Json;
using Velmora.Game.Core.Time;
using Velmora.Game.Events;
using Velmora.Server.Store;

namespace Velmora.Server.Events;

/// <summary>The time in which one edition of each event is played. All moments are Unix seconds.</summary>
/// <param name="id">Also the id of its editions. It counts minutes, so that not even a store that was lost gives one twice.</param>
/// <param name="number">Counts the rounds, for what takes turns.</param>
/// <param name="lastCall">From when on nobody is offered it.</param>
/// <param name="next">From when on the next round can begin.</param>
public sealed record Round(int id, int number, int starts, int lastCall, int ends, int next)
{
    private const int HOUR = TimeUtils.SECONDS_IN_AN_HOUR;

    /// <summary>Every report of a won level asks for the plans of its round, which never change.</summary>
    private static readonly ConcurrentDictionary<string, EventPlan> _plans = [];

    public static Round? find(Database database, int id) => from(database.find("SELECT * FROM event_round WHERE id = @0", id));

    /// <summary>The round of the present. A new one begins when it is first asked for, so that who comes back gets a whole one.</summary>
    public static Round? current(Database database, Calendar calendar, int now)
    {
        var last = from(database.find("SELECT * FROM event_round ORDER BY id DESC LIMIT 1"));
        if (last != null && now < last.next)
            return last;
        if (calendar.readRounds() is not { } plan)
            return null;
        var ends = now + plan.playHours * HOUR;
        var round = new Round(now / 60, (last?.number ?? 0) + 1, now, ends - plan.lastCallHours * HOUR, ends,
            ends + plan.pauseHours * HOUR);
        database.run("INSERT INTO event_round VALUES (@0, @1, @2, @3, @4, @5)", round.id, round.number, now,
            round.lastCall, ends, round.next);
        foreach (var rules in EventRules.all)
            if (calendar.readPlan(rules) is { } edition)
                database.run("INSERT INTO event_edition VALUES (@0, @1, @2)", round.id, (int)rules.type, JsonMapper.write(edition));
        return round;
    }

    /// <summary>The plans with which its editions began.</summary>
    public Dictionary<GameEventType, EventPlan> readPlans(Database database) => database
        .query("SELECT type, plan FROM event_edition WHERE round_id = @0", id)
        .ToDictionary(static row => (GameEventType)row.number("type"),
            static row => _plans.GetOrAdd(row.text("plan")!, static text => JsonMapper.read<EventPlan>(text)));

    private static Round? from(Row? row) => row == null
        ? null
        : new Round(row.number("id"), row.number("number"), row.number("starts"), row.number("last_call"),
            row.number("ends"), row.number("next"));
}
