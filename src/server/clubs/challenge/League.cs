using Velmora.Server.Clubs.Runs;
using Velmora.Server.Events;
using Velmora.Server.Neighbours;
using Velmora.Server.Store;
using ClubItem = Velmora.Game.Clubs.Challenge.GetClubChallengeCommand.LeaderboardClubItem;

namespace Velmora.Server.Clubs.Challenge;

/// <summary>The clubs that compete with each other. The town's own take the seats that no club of players takes.</summary>
public sealed class League
{
    /// <summary>Clubs share a league when they are expected to score within this part of each other.</summary>
    private const double LIKENESS = 0.2;

    /// <summary>So many times a day a rival's score goes up.</summary>
    private const int STEPS_A_DAY = 80;

    private readonly Entry _entry;
    private readonly int _id;
    private readonly Shares _shares;
    private readonly People _people;

    private League(Entry entry, Row row) =>
        (_entry, _id, _shares, _people) =
            (entry, row.number("id"), new Shares(row.number("neighbours_share"), row.number("players_share")),
                new People(entry.player.request));

    private Database database => _entry.player.request.database;

    /// <summary>The league of a run. One that has none yet gets a young one of its own strength, or a new one.</summary>
    public static League of(Entry entry, ClubRun run)
    {
        var database = entry.player.request.database;
        if (database.find("SELECT * FROM club_league WHERE id = (SELECT league_id FROM club_run WHERE id = @0)", run.id) is { } own)
            return new League(entry, own);
        var row = database.find("""
            SELECT * FROM club_league WHERE round_id = @0 AND began > @1 AND ABS(neighbours_share + players_share - @2) <= @3
                AND (SELECT COUNT(*) FROM club_run WHERE league_id = club_league.id) < @4
            ORDER BY id DESC LIMIT 1
            """, entry.editionId, entry.moment - entry.plan.heatOpenMinutes * 60, run.shares.total,
            (int)(run.shares.players * LIKENESS), entry.plan.heatSize)
            ?? database.find(
                "INSERT INTO club_league (round_id, began, neighbours_share, players_share) VALUES (@0, @1, @2, @3) RETURNING *",
                entry.editionId, entry.moment, run.shares.neighbours, run.shares.players)!;
        database.run("UPDATE club_run SET league_id = @1 WHERE id = @0", run.id, row.number("id"));
        return new League(entry, row);
    }

    /// <summary>The best first; of two equal scores that of a club with players.</summary>
    public List<ClubItem> standings()
    {
        var all = database.query("""
            SELECT club.*, (SELECT SUM(score) FROM club_score WHERE run_id = club_run.id) AS score
            FROM club_run JOIN club ON club.id = club_id WHERE league_id = @0 ORDER BY club_run.id
            """, _id).ConvertAll(row => describe(row, row.number("score")));
        var town = database.query("SELECT * FROM club WHERE is_of_neighbours ORDER BY id");
        new Chance((ulong)seed).shuffle(town);
        all.AddRange(town.Where(row => !all.Exists(one => one.clubID == row.number("id"))).Take(_entry.plan.heatSize - all.Count)
            .Select((row, rank) => describe(row, scoreOfRival(rank))).ToList());
        return [.. all.OrderByDescending(static one => one.score)];
    }

    private long seed => (long)_entry.editionId << 30 ^ (long)_id << 10;

    private ClubItem describe(Row row, int score)
    {
        var club = new StoredClub(row, []);
        return new() { clubID = club.id, name = club.shownTo(_people).name, icon = club.profile.icon, score = score };
    }

    /// <summary>The rival on the last prize place ends where the club would if its players did just their share.</summary>
    private int scoreOfRival(int rank)
    {
        var (round, place) = (_entry.round, (rank + 1.0) / _entry.plan.prizePlaces);
        var final = place < 1 ? _shares.neighbours + _shares.players * (2 - place) : _shares.total * Math.Pow(place, -0.5);
        var steps = NeighbourPace.moments(seed + rank, STEPS_A_DAY, round.ends - round.starts).ToList();
        return (int)(final * steps.Count(moment => round.starts + moment <= _entry.player.moment) / Math.Max(1, steps.Count));
    }
}
