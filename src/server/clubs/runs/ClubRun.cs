using Velmora.Server.Clubs.Neighbours;
using Velmora.Server.Events;
using Velmora.Server.Neighbours;
using Velmora.Server.Store;

namespace Velmora.Server.Clubs.Runs;

/// <summary>A club's part in one edition of a club event: who has brought how much.</summary>
public sealed class ClubRun
{
    private readonly Entry _entry;
    private readonly Dictionary<string, int> _scores;

    private ClubRun(Entry entry, StoredClub club, Row row)
    {
        (_entry, this.club, id) = (entry, club, row.number("id"));
        shares = new Shares(row.number("neighbours_share"), row.number("players_share"));
        _scores = database.query("SELECT member_id, score FROM club_score WHERE run_id = @0", id)
            .ToDictionary(static one => one.text("member_id")!, static one => one.number("score"));
        formerTotal = total;
        neighboursWhoScored = letNeighboursPlay();
    }

    public int id { get; }

    public StoredClub club { get; }

    public Shares shares { get; }

    /// <summary>Those who have won levels since the run was last looked at.</summary>
    public List<ClubMember> neighboursWhoScored { get; }

    /// <summary>With what former members have brought.</summary>
    public int total => _scores.Values.Sum();

    /// <summary>The total when the run was last looked at.</summary>
    public int formerTotal { get; }

    /// <summary>Whether the club has brought all that is expected of it.</summary>
    public bool isAtGoal => total >= shares.total;

    /// <summary>What the sender of the request has brought.</summary>
    public int ownScore => scoreOf(request.playerId);

    private CommandRequest request => _entry.player.request;

    private Database database => request.database;

    /// <summary>
    /// The run of the player's club, brought up to the present; while there is time, the player joins it and the first member
    /// begins it. Null without a club, and for one who came after the end, or after the level of which they tell.
    /// </summary>
    public static ClubRun? find(Entry entry)
    {
        var request = entry.player.request;
        if (new Clubhouse(request).findOwn() is not { } club || club.find(request.playerId)!.joinedAt is var joinedAt
            && (joinedAt >= entry.ends || joinedAt > entry.moment))
            return null;
        entry.join();
        object[] key = [club.id, entry.editionId, (int)entry.rules.type];
        var row = request.database.find("SELECT * FROM club_run WHERE club_id = @0 AND round_id = @1 AND type = @2", key);
        if (row == null && !entry.isOver && Shares.expectedOf(club, entry) is var shares)
            row = request.database.find(
                "INSERT INTO club_run (club_id, round_id, type, neighbours_share, players_share) VALUES (@0, @1, @2, @3, @4) RETURNING *",
                [.. key, shares.neighbours, shares.players]);
        return row == null ? null : new ClubRun(entry, club, row);
    }

    public int scoreOf(string memberId) => _scores.GetValueOrDefault(memberId);

    public void addOwn(int score) => setScore(request.playerId, ownScore + score);

    /// <summary>Together they stop at their share, so that the rest is up to the players.</summary>
    private List<ClubMember> letNeighboursPlay()
    {
        var ofThoseGone = _scores.Where(one => club.find(one.Key) == null && Neighbourhood.find(one.Key) != null)
            .Sum(static one => one.Value);
        var until = Math.Min(_entry.player.moment, _entry.round.ends);
        var changed = club.neighbours
            .SelectMany(neighbour => new NeighbourHabits(neighbour).winsBetween(_entry.round.starts, until)
                .Select(moment => (neighbour, moment)))
            .OrderBy(static win => win.moment).Take(shares.neighbours - ofThoseGone)
            .CountBy(static win => win.neighbour)
            .Where(wins => wins.Value > scoreOf(wins.Key.id)).ToList();
        changed.ForEach(wins => setScore(wins.Key.id, wins.Value));
        return changed.ConvertAll(static wins => wins.Key);
    }

    private void setScore(string memberId, int score) =>
        database.run("INSERT OR REPLACE INTO club_score VALUES (@0, @1, @2)", id, memberId, _scores[memberId] = score);
}
