using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;
using Velmora.Game.Core.Time;
using Velmora.Server.Store;

namespace Velmora.Server.Events;

/// <summary>
/// One player in one edition. It is on offer, then activated, joined, over and at last closed; it is stored from its activation on.
/// </summary>
public sealed class Entry
{
    private const int LONGEST_REWIND = 365 * TimeUtils.SECONDS_IN_A_DAY;
    private const string NO_STATE = "{}";

    private object?[] _stored = [];
    private int _rewind;
    private int _scoredAt;
    private int _joinedAt;
    private int? _heatId;

    /// <param name="player">Whose it is.</param>
    /// <param name="round">The time in which the edition is played.</param>
    /// <param name="rules">The event.</param>
    /// <param name="plan">The edition's.</param>
    /// <param name="row">What is stored; null before the activation.</param>
    internal Entry(PlayerEvents player, Round round, EventRules rules, EventPlan plan, Row? row)
    {
        (this.player, this.round, this.rules, this.plan, ends) = (player, round, rules, plan, round.ends);
        if (row == null)
            return;
        (isActivated, isJoined, isClosed) = (true, row.flag("joined"), row.flag("closed"));
        (score, _scoredAt, ends, _rewind) = (row.number("score"), row.number("scored_at"), row.number("ends"), row.number("rewind"));
        _joinedAt = row.number("joined_at");
        (_heatId, rewardId) = (row.has("heat_id") ? row.number("heat_id") : null, row.number("reward_id"));
        state = readState(row);
        _stored = values;
    }

    public PlayerEvents player { get; }

    public Round round { get; }

    public EventRules rules { get; }

    public EventPlan plan { get; }

    public int editionId => round.id;

    /// <summary>That of its player, unless a tester has moved it.</summary>
    public int moment => player.moment + _rewind;

    /// <summary>When playing ends: with the round, unless the rules set another moment.</summary>
    public int ends { get; set; }

    public int secondsLeft => Math.Max(0, ends - moment);

    public bool isOver => moment >= ends;

    /// <summary>Whether the player has picked it.</summary>
    public bool isActivated { get; private set; }

    public bool isJoined { get; private set; }

    /// <summary>Whether the player is done with it: nothing more is counted or claimed.</summary>
    public bool isClosed { get; private set; }

    /// <summary>Whether levels count now.</summary>
    public bool isRunning => isJoined && !isClosed && !isOver && hasBegun;

    public int score { get; private set; }

    /// <summary>The reward that was won, or 0: owed while the entry is open, handed over once it is closed.</summary>
    public int rewardId { get; set; }

    /// <summary>Whatever else the rules keep. The others of the heat can read it in their standings.</summary>
    public JObject state { get; private set; } = [];

    /// <summary>Null before joining, and in an event without heats.</summary>
    public Heat? heat => _heatId is { } id ? Heat.find(this, id) : null;

    /// <summary>A late report may tell of a level from before the player took part.</summary>
    private bool hasBegun => moment >= _joinedAt;

    /// <summary>Games of earlier versions pick an event by asking for its status.</summary>
    private bool mayPick => rules.kind != EventKind.Picked || !player.request.flag("onlyAsks");

    private Database database => player.request.database;

    private object?[] key => [player.request.playerId, round.id, (int)rules.type];

    private object?[] values => [isJoined, isClosed, score, _scoredAt, ends, _rewind, _heatId, rewardId, _joinedAt,
        state.Count == 0 ? NO_STATE : JsonMapper.write(state)];

    /// <summary>Makes it one of the player's picks, unless the game only asks how things stand.</summary>
    public void activate() => isActivated |= mayPick;

    /// <summary>
    /// Begins to count, in a heat where the plan has heats. Once only, not when it is over, and never in hindsight: only who is in a club
    /// has taken part all the time.
    /// </summary>
    public void join()
    {
        if (!isJoined && !isClosed && !isOver && (isActivated || mayPick) && (!player.isLate || rules.kind == EventKind.Club))
            startAnew();
    }

    /// <summary>Begins from nothing in another heat, for an event with several races in one edition.</summary>
    public void startAnew()
    {
        save();
        (isActivated, isJoined, score, _scoredAt, _joinedAt, rewardId) = (true, true, 0, moment, moment, 0);
        _heatId = plan.heatSize > 0 ? Heat.findSeat(this) : null;
    }

    /// <summary>Leaves the heat and stays activated, so that the player can join again.</summary>
    public void leave()
    {
        save();
        (isJoined, score, rewardId, _heatId) = (false, 0, 0, null);
    }

    /// <summary>Reached at this moment, or with the score before, if that is later: so no late report overtakes anybody.</summary>
    public void setScore(int value) => (score, _scoredAt) = (value, Math.Max(_scoredAt, moment));

    /// <summary>Lets playing end now, if it hasn't.</summary>
    public void end() => ends = Math.Min(ends, moment);

    public void close() => isClosed = true;

    /// <summary>Moves this entry's clock on, for a tester. Nothing that has happened can be undone, so it doesn't go back.</summary>
    public void rewind(int seconds) => _rewind = (int)Math.Min(LONGEST_REWIND, _rewind + Math.Abs((long)seconds));

    /// <summary>Forgets that the player ever picked it.</summary>
    public void reset()
    {
        database.run("DELETE FROM event_entry WHERE player_id = @0 AND round_id = @1 AND type = @2", key);
        database.run("DELETE FROM event_seat WHERE heat_id = @0 AND player_id = @1", _heatId, player.request.playerId);
        (isActivated, isJoined, isClosed, score, rewardId, ends, _rewind, _heatId, state) =
            (false, false, false, 0, 0, round.ends, 0, null, []);
        _stored = [];
    }

    /// <summary>What the rules keep, in the row of an entry or a seat. In most events that is nothing.</summary>
    internal static JObject readState(Row row) =>
        row.text("state") is var text && text == NO_STATE ? [] : JsonMapper.read<JObject>(text!);

    internal void save()
    {
        if (!isActivated || values is var current && current.SequenceEqual(_stored))
            return;
        // What the end brings is settled when the game next asks by itself, after all that it has to report.
        if (isOver && player.request.isAfterReport)
            return;
        database.run("""
            INSERT OR REPLACE INTO event_entry (player_id, round_id, type, joined, closed, score, scored_at, ends, rewind, heat_id, reward_id, joined_at, state)
            VALUES (@0, @1, @2, @3, @4, @5, @6, @7, @8, @9, @10, @11, @12)
            """, [.. key, .. current]);
        if (_heatId != null)
            database.run("INSERT OR REPLACE INTO event_seat VALUES (@0, @1, @2, @3, @4)", _heatId, player.request.playerId, score,
                _scoredAt, current[^1]);
        _stored = current;
    }
}
