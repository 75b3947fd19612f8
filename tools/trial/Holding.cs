using System.Text.RegularExpressions;
using Velmora.Desktop;
using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.Account.Social;
using Velmora.Game.Core.Time;
using Velmora.Game.Economy;
using Velmora.Game.Events;
using Velmora.Game.Level.Scene;
using Velmora.Server;
using Velmora.Tools.Life;

namespace Velmora.Tools.Trial;

/// <summary>All that a player has at one moment, with what the next start of the game still owes them.</summary>
public sealed partial class Holding
{
    /// <summary>A prize that is handed over at the next start lasts from then on.</summary>
    private const int SECONDS_UNTIL_THEN = 180;

    private static readonly PriceList _prices = new();

    private readonly int[] _amounts = new int[Purse.all.Length];
    private readonly HashSet<string> _things;
    private readonly string _scores;
    private readonly int _now;

    private Holding(World world, PlayerData player)
    {
        var purse = new Purse(player);
        _now = TimeUtils.toUnix(world.clock.utcNow);
        foreach (var good in Purse.all)
            _amounts[(int)good] = purse[good] + purse.staked(good);
        foreach (var prize in player.payments.promised)
            add(_prices.reward(prize.rewardId, prize.source));
        _things = [.. Belongings.list(player).Select(static thing => ownKey().Replace(thing, "…"))];
        _scores = readScores(DesktopGame.server!);
        if (world.find<GameManager>()?.levelController is { isUndecided: true, didPlayerMakeFirstMove: true } level)
            atRisk = (Sitting.get<ILivesManager>().isLevelFree ? 0 : 1,
                level.surroundings.isOneShotLevel && !player.stake.isTryOver ? 1 : 0);
    }

    /// <summary>What it costs to close the window now: a life in a level that is left, and the level itself where it has a single try.</summary>
    public (int lives, int levels) atRisk { get; }

    public static Holding look(World world) => new(world, Sitting.player);

    /// <summary>What another one has too little or too much of; nothing when it is the same.</summary>
    /// <param name="other">What was found.</param>
    /// <param name="lost">What the end of the game had to cost.</param>
    public string tellApart(Holding other, (int lives, int levels) lost = default)
    {
        List<string> wrong = [];
        foreach (var good in Purse.all)
            if (good is not (Good.Notes or Good.Promises)
                && (_amounts[(int)good] + good switch { Good.Lives => -lost.lives, Good.Level => lost.levels, _ => 0 },
                    other._amounts[(int)good]) is var (due, found)
                && due != found && !(Purse.isTimed(good) && isSameTime(due, found)))
                wrong.Add($"{good} {found} instead of {due}");
        // Whoever is paid late may have more notes.
        wrong.AddRange(_things.Except(other._things).Select(static thing => $"no {thing}"));
        wrong.AddRange(other._things.Except(_things).Where(static thing => !thing.StartsWith(Belongings.NOTE))
            .Select(static thing => $"also {thing}"));
        if (other._scores != _scores)
            wrong.Add($"{other._scores} instead of {_scores}");
        return string.Join(", ", wrong);
    }

    /// <summary>Of a claim or a purchase. It is another one each time.</summary>
    [GeneratedRegex("[0-9a-f]{32}")]
    private static partial Regex ownKey();

    private bool isSameTime(int due, int found) => Math.Abs(found - due) <= SECONDS_UNTIL_THEN || Math.Max(found, due) <= _now;

    private void add(Life.Deed prize)
    {
        foreach (var (good, amount) in prize.changes)
            _amounts[(int)good] = (Purse.isTimed(good) ? Math.Max(_now, _amounts[(int)good]) : _amounts[(int)good]) + amount;
        if (prize.fillsLives)
            _amounts[(int)Good.Lives] = Math.Max(LivesManager.MAX_LIVES, _amounts[(int)Good.Lives]);
    }

    /// <summary>What the events have counted of the player's wins. In a club's quest the others count too, so it is the own part.</summary>
    private static string readScores(GameServer server)
    {
        var (database, me) = (server.database, server.accounts.findPlayer(new DeviceIdentifierProvider().getDeviceId()));
        return string.Join(", ", database
            .query("""
                SELECT type, score, state ->> 'lives' AS lives, state ->> 'rewardEnds' > 0 AS runs FROM event_entry
                WHERE player_id = @0 AND joined AND type <> @1 ORDER BY round_id, type, heat_id
                """, me, (int)GameEventType.ClubQuest)
            .Concat(database.query("""
                SELECT type, score, NULL AS lives, NULL AS runs FROM club_score JOIN club_run ON id = run_id
                WHERE member_id = @0 AND type = @1 ORDER BY id
                """, me, (int)GameEventType.ClubQuest))
            .Select(static row => $"{(GameEventType)row.number("type")} {row.number("score")}"
                + (row.has("lives") ? $" with {row.number("lives")} balloons" : "") + (row.has("runs") ? " and the bird's time" : "")));
    }
}
