using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Time;
using Velmora.Game.Events;
using Velmora.Server.Neighbours;
using Velmora.Server.Store;

namespace Velmora.Server.Events;

/// <summary>
/// The live events of the player who sends a request, brought up to the present. A player stays in their round until all
/// that they picked in it is closed, and only the events status moves them on: so a report that was meant for one edition
/// never enters them in the next. A prize of their club goes with them, and keeps only the next event of the clubs away.
/// </summary>
public sealed class PlayerEvents
{
    /// <summary>How many events a player picks in a round.</summary>
    public const int PICKS = 2;

    private const int LARGEST_OFFER = 4;

    /// <summary>How long an entry that owes nothing waits for the player to see its end.</summary>
    private const int FAREWELL = 7 * TimeUtils.SECONDS_IN_A_DAY;

    private readonly EventUnlocks _unlocks;
    private List<Entry> _entries = [];

    /// <summary>The last round in which the player has made all their picks, and their level then.</summary>
    private (int roundId, int level)? _picked;

    public PlayerEvents(CommandRequest request)
    {
        this.request = request;
        moment = WorldClock.now(request) - request.secondsLate;
        _unlocks = new EventUnlocks(request.content);
        var row = database.find("SELECT * FROM event_player WHERE player_id = @0", request.playerId);
        level = row?.number("level") ?? 0;
        _picked = row?.has("picked_round") == true ? (row.number("picked_round"), row.number("picked_level")) : null;
        enter(row == null ? null : Round.find(database, row.number("round_id")));
    }

    public CommandRequest request { get; }

    /// <summary>
    /// The moment of which the request speaks, in Unix seconds: the present one, but for a late report. An entry has its own, which a
    /// tester may have moved.
    /// </summary>
    public int moment { get; }

    /// <summary>Whether that has passed. What others have been promised since can't be taken from them any more.</summary>
    public bool isLate => request.secondsLate > 0;

    /// <summary>The level that the game last named when it asked for the status.</summary>
    public int level { get; private set; }

    /// <summary>The player's round; null before their first.</summary>
    public Round? round { get; private set; }

    /// <summary>Whether the player is done with all that they have picked in their round.</summary>
    public bool arePicksClosed => picks.TrueForAll(static pick => pick.isClosed);

    /// <summary>The event of the clubs whose turn it is in the player's round, whatever their level.</summary>
    public GameEventType? clubEvent => _entries.FindAll(static entry => entry.rules.kind == EventKind.Club) is [_, ..] all
        ? all[(round!.number - 1) % all.Count].rules.type
        : null;

    /// <summary>Whether the player has won all levels that there are: no event can bring them anything more.</summary>
    private bool isAtTheEnd => !_unlocks.hasLevel(level);

    private Database database => request.database;

    private List<Entry> picks => _entries.FindAll(static entry => entry is { isActivated: true, rules.kind: EventKind.Picked });

    /// <summary>The player's entry in an event that they play or are offered; otherwise null.</summary>
    public Entry? find(GameEventType type) => _entries.Find(entry => entry.rules.type == type && (entry.isActivated || isOffered(entry)));

    /// <summary>Moves the player on where their round is over, and says how every event stands.</summary>
    public JArray report(int currentLevel)
    {
        level = currentLevel;
        PlayerPace.note(database, request.playerId, level, moment);
        if (mayMoveOn())
        {
            save();
            enter(Round.current(database, request.server.calendar, WorldClock.now(request)));
        }
        if (isAtTheEnd)
            _entries.ForEach(endKindly);
        if (_entries.Find(entry => entry is { isActivated: false, rules.kind: EventKind.Companion } && isOffered(entry)) is { } companion)
            companion.join();
        if (picks.Count >= PICKS && _picked?.roundId != round!.id)
            _picked = (round.id, level);
        database.run(
            "INSERT OR REPLACE INTO event_player (player_id, level, round_id, picked_round, picked_level) VALUES (@0, @1, @2, @3, @4)",
            request.playerId, level, round?.id, _picked?.roundId, _picked?.level);
        return [.. EventRules.all.Select(rules => describe(rules.type))];
    }

    /// <summary>All that the player has earned in any round and not been given yet.</summary>
    public List<Entry> findDebts() => [.. database
        .query("SELECT DISTINCT round_id FROM event_entry WHERE player_id = @0 AND NOT closed", request.playerId)
        .SelectMany(row => readUpToDate(row.number("round_id")))
        .Where(static entry => entry is { isActivated: true, isClosed: false } && entry.rules.owes(entry))];

    /// <summary>The player's last part in an event whose time is up; null for none.</summary>
    public Entry? findLast(GameEventType type) => database
        .query("SELECT round_id FROM event_entry WHERE player_id = @0 AND type = @1 AND joined ORDER BY round_id DESC LIMIT 2",
            request.playerId, (int)type)
        .Select(row => readUpToDate(row.number("round_id")).Find(entry => entry.rules.type == type))
        .FirstOrDefault(static entry => entry is { isOver: true });

    /// <summary>Whether the player has won anything in an event of that round, be it owed or handed over.</summary>
    public bool hasEarned(Round from, GameEventType type) =>
        readUpToDate(from.id).Exists(entry => entry.rules.type == type && entry.isActivated && entry.rules.hasEarned(entry));

    /// <summary>Stores what has changed in the entries.</summary>
    public void save() => _entries.ForEach(static entry => entry.save());

    private void enter(Round? next)
    {
        round = next;
        _entries = round == null ? [] : read(round);
        if (findClubDebt() is { } debt)
            _entries = [.. _entries.Where(entry => entry.rules != debt.rules).Append(debt).OrderBy(static entry => entry.rules.type)];
        _entries.FindAll(static entry => entry.rules.kind != EventKind.Companion).ForEach(catchUp);
        foreach (var companion in _entries.Where(static entry => entry is { isActivated: true, rules.kind: EventKind.Companion }))
        {
            // It ended when the last pick was closed, and not with the level of which a late report tells.
            if (arePicksClosed && !isLate)
                companion.end();
            catchUp(companion);
        }
    }

    private List<Entry> read(Round from)
    {
        var plans = from.readPlans(database);
        var stored = database.query("SELECT * FROM event_entry WHERE player_id = @0 AND round_id = @1", request.playerId, from.id)
            .ToDictionary(static row => (GameEventType)row.number("type"));
        return [.. EventRules.all.Where(rules => plans.ContainsKey(rules.type))
            .Select(rules => new Entry(this, from, rules, plans[rules.type], stored.GetValueOrDefault(rules.type)))];
    }

    private List<Entry> readUpToDate(int roundId)
    {
        var entries = read(Round.find(database, roundId)!);
        entries.ForEach(catchUp);
        return entries;
    }

    /// <summary>The entry of an earlier round in which the player has yet to take what they won with their club.</summary>
    private Entry? findClubDebt() => database
        .query("SELECT DISTINCT round_id FROM event_entry WHERE player_id = @0 AND round_id < @1 AND reward_id != 0 AND NOT closed",
            request.playerId, round?.id)
        .SelectMany(row => read(Round.find(database, row.number("round_id"))!))
        .FirstOrDefault(static entry => entry is { rules.kind: EventKind.Club, isActivated: true, isClosed: false }
            && entry.rules.owes(entry));

    private void catchUp(Entry entry)
    {
        if (!entry.isActivated || entry.isClosed)
            return;
        if (entry.isJoined)
            entry.rules.catchUp(entry);
        if (entry.isOver && (!entry.isJoined || entry.moment >= entry.ends + FAREWELL && !entry.rules.owes(entry)))
            entry.close();
    }

    /// <summary>Without levels it could only be lost. So it ends as it stands: what is owed is paid, and nobody hears of a loss.</summary>
    private void endKindly(Entry entry)
    {
        if (entry is not { isActivated: true, isClosed: false } || entry.rules.kind == EventKind.Club)
            return;
        entry.end();
        catchUp(entry);
        if (!entry.rules.owes(entry))
            entry.close();
    }

    private bool mayMoveOn() => !isAtTheEnd && EventRules.all.Any(isUnlocked)
        && (round == null
            || moment >= round.next
                && !_entries.Exists(entry => entry is { isActivated: true, isClosed: false, rules.kind: not EventKind.Club }
                    && isUnlocked(entry.rules)));

    private bool isUnlocked(EventRules rules) => _unlocks.isUnlocked(rules.type, level);

    /// <summary>Whether it has opened since the player last chose: it is offered beside their picks, and first in the next round.</summary>
    private bool hasJustOpened(Entry entry) =>
        !isAtTheEnd && _picked is { } last && entry.rules.kind == EventKind.Picked && isUnlocked(entry.rules)
            && !_unlocks.isUnlocked(entry.rules.type, last.level);

    private List<Entry> candidates(EventKind kind) =>
        isAtTheEnd ? [] : _entries.FindAll(entry => entry.rules.kind == kind && isUnlocked(entry.rules) && entry.rules.suits(this));

    /// <summary>Two to four events, or none. Where there are more, they take turns, after those that are new to the player.</summary>
    private List<Entry> offer()
    {
        var all = candidates(EventKind.Picked);
        return all.Count < PICKS
            ? []
            : [.. all.Select((_, i) => all[(round!.number + i) % all.Count]).OrderBy(one => !hasJustOpened(one)).Take(LARGEST_OFFER)];
    }

    private bool isOffered(Entry entry) => entry.rules.kind switch
    {
        // The second pick may come a moment after the last call.
        EventKind.Picked => picks.Count < PICKS
            ? moment < (picks.Count == 0 ? round!.lastCall : round!.ends) && offer().Contains(entry)
            : moment < round!.lastCall && hasJustOpened(entry),
        EventKind.Companion => moment < round!.ends && picks.Count >= PICKS && picks.Exists(static pick => !pick.isClosed)
            && !_entries.Exists(static other => other is { isActivated: true, rules.kind: EventKind.Companion })
            && candidates(EventKind.Companion).FirstOrDefault() == entry,
        _ => moment < round!.ends && clubEvent == entry.rules.type && candidates(EventKind.Club).Contains(entry)
            && _entries.TrueForAll(other => other.round == round),
    };

    private JObject describe(GameEventType type)
    {
        var status = statusOf(type);
        return new JObject
        {
            ["eventType"] = (int)type,
            ["available"] = status != null,
            ["joined"] = status?.joined ?? false,
            ["completed"] = status?.completed ?? false,
            ["activated"] = status?.activated ?? false,
            ["timeToNextEvent"] = status?.timeToNextEvent ?? (status?.completed == true ? Math.Max(1, round!.next - moment) : 0),
            ["justOpened"] = status is { activated: false, completed: false } && picks.Count >= PICKS && hasJustOpened(find(type)!),
            ["id"] = status == null ? 0 : (find(type)?.round ?? round!).id,
        };
    }

    private EventStatus? statusOf(GameEventType type)
    {
        if (find(type) is { } entry)
            return isUnlocked(entry.rules) && !(isAtTheEnd && entry.isClosed) ? entry.rules.statusOf(entry) : null;
        // Who came too late to pick waits with the others for the next round.
        return picks.Count == 0 && offer().Exists(missed => missed.rules.type == type)
            ? new EventStatus(false, false, completed: true)
            : null;
    }
}
