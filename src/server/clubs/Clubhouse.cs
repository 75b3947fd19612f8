using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Net;
using Velmora.Server.Clubs.Help;
using Velmora.Server.Clubs.Neighbours;
using Velmora.Server.Neighbours;
using Velmora.Server.Store;

namespace Velmora.Server.Clubs;

/// <summary>Keeps clubs and their members. A club that is found here has been brought up to the present first.</summary>
public sealed class Clubhouse(CommandRequest request)
{
    private const int MOST_LISTED = 100;
    private const int SOON = 5;
    private const int MOST_AT_ONCE = 5;
    private const int SECONDS_OF_A_STEP = 60;

    private int? _now;

    /// <summary>The present moment by the clock that never falls back.</summary>
    public int now => _now ??= WorldClock.now(request);

    public GroupsConfig config => request.content.findConfig<GroupsConfig>()
        ?? throw new InvalidOperationException("Clubs need the configuration \"groups\"");

    private Database database => request.database;

    /// <summary>The club of the request's sender.</summary>
    public StoredClub? findOwn() => ownId is { } id ? find(id) : null;

    /// <summary>Its id.</summary>
    public int? ownId => database.find("SELECT club_id FROM club_member WHERE member_id = @0", request.playerId)?.number("club_id");

    public StoredClub? find(int clubId)
    {
        if (read(clubId) is not { } club)
            return null;
        var hasGrown = new NeighbourArrivals(request, this).catchUp(club);
        if (hasGrown)
            club = read(clubId)!;
        if (new HelpDesk(request, config, club).catchUp() || hasGrown)
            announce(club);
        return club;
    }

    /// <summary>
    /// The open clubs that take a player of this level, with a text in their names, as they were last stored: good enough for lists. Of those that players have
    /// founded, the ones with a seat in which most play, since anybody can found any number.
    /// </summary>
    public List<StoredClub> list(int level, string text)
    {
        NeighbourClubs.foundOnce(request, this);
        var people = new People(request);
        return [.. database.query("SELECT * FROM club WHERE is_of_neighbours AND is_open AND min_level <= @0", level).Select(read)
                .Where(club => club.shownTo(people).name.Contains(text, StringComparison.OrdinalIgnoreCase)),
            .. database.query("""
                SELECT * FROM club WHERE NOT is_of_neighbours AND is_open AND players < @1 AND min_level <= @2 AND holds(name, @0)
                ORDER BY players DESC, id DESC LIMIT @3
                """, text, config.maxMembers, level, MOST_LISTED).Select(read)];
    }

    /// <summary>Founds a club and returns its id.</summary>
    public int found(ClubProfile profile, string ownerId, int at)
    {
        var isOfNeighbours = Neighbourhood.find(ownerId) != null;
        var id = database.find("""
            INSERT INTO club (name, description, icon, is_open, min_level, location, owner_id, is_of_neighbours, next_arrival)
            VALUES (@0, @1, @2, @3, @4, @5, @6, @7, @8) RETURNING id
            """, profile.name, profile.description, profile.icon, profile.isOpen, profile.minLevel, profile.location,
            ownerId, isOfNeighbours,
            isOfNeighbours ? null : at + NeighbourArrivals.FIRST_WAIT)!.number("id");
        seat(id, ownerId, at);
        return id;
    }

    // Nobody has been waiting at the door of a closed club.
    public void change(StoredClub club, ClubProfile profile) => database.run("""
        UPDATE club SET name = @1, description = @2, icon = @3, is_open = @4, min_level = @5, location = @6, next_arrival = MAX(next_arrival, @7)
        WHERE id = @0
        """, club.id, profile.name, profile.description, profile.icon, profile.isOpen, profile.minLevel, profile.location,
        now + NeighbourArrivals.FIRST_WAIT);

    public void seat(int clubId, string memberId, int at) =>
        database.run("INSERT INTO club_member (member_id, club_id, joined_at) VALUES (@0, @1, @2)", memberId, clubId, at);

    /// <summary>Takes a player in. As long as there are neighbours, one of them makes room for the next.</summary>
    public void admit(StoredClub club, string playerId)
    {
        seat(club.id, playerId, now);
        club.members.Add(new ClubMember(playerId, now));
        if (club.members.Count >= config.maxMembers && club.neighbours.LastOrDefault() is { } polite)
            remove(club, polite);
    }

    /// <summary>The longest-standing player follows an owner who goes. A club of players ends with the last of them.</summary>
    public void remove(StoredClub club, ClubMember member)
    {
        database.run("DELETE FROM club_member WHERE member_id = @0", member.id);
        club.members.Remove(member);
        var heir = club.players.FirstOrDefault() ?? (club.isOfNeighbours ? club.members.FirstOrDefault() : null);
        if (heir == null)
            database.run("DELETE FROM club WHERE id = @0", club.id);
        else if (member.id == club.ownerId)
            database.run("UPDATE club SET owner_id = @1 WHERE id = @0", club.id, heir.id);
    }

    /// <summary>
    /// One player goes on in place of two. Where both have a club they stay in that of the first, or else, if they have shared
    /// their progress all the time, in the one with more players.
    /// </summary>
    public void unite(string playerId, string formerId, bool wereOne)
    {
        var (own, other) = (findClubOf(playerId), findClubOf(formerId));
        if (own != null && other != null && own.id != other.id && wereOne && other.players.Count() > own.players.Count())
            own = null;
        if (own == null && other != null)
        {
            if (findClubOf(playerId) is { } left)
                remove(left, left.find(playerId)!);
            database.run("UPDATE club_member SET member_id = @0 WHERE member_id = @1", playerId, formerId);
        }
        database.run("UPDATE club SET owner_id = @0 WHERE owner_id = @1 AND id IN (SELECT club_id FROM club_member WHERE member_id = @0)",
            playerId, formerId);
        if (findClubOf(formerId) is { } former)
        {
            remove(former, former.find(formerId)!);
            announce(former);
        }

        database.run("""
            INSERT INTO club_score SELECT run_id, @0, score FROM club_score WHERE member_id = @1 ON CONFLICT DO UPDATE SET score = score + excluded.score
            """, playerId, formerId);
        database.run("DELETE FROM club_score WHERE member_id = @0", formerId);
        database.run("UPDATE club_chat SET author_id = @0 WHERE author_id = @1", playerId, formerId);
        foreach (var (table, column) in new[] { ("club_request", "asker_id"), ("club_help", "asker_id"), ("club_help", "helper_id") })
        {
            database.run($"UPDATE OR IGNORE {table} SET {column} = @0 WHERE {column} = @1", playerId, formerId);
            database.run($"DELETE FROM {table} WHERE {column} = @0", formerId);
        }
    }

    /// <summary>Tells the club's players that it has changed. Each of their games then asks for all of it.</summary>
    /// <param name="club">Which.</param>
    /// <param name="except">A device whose game asks again by itself.</param>
    /// <param name="isStep">Whether it is one of many small steps, which may wait.</param>
    public void announce(StoredClub club, string? except = null, bool isStep = false)
    {
        if (!request.server.clubNews.isTime(club.id, isStep ? SECONDS_OF_A_STEP : SOON, isStep ? 1 : MOST_AT_ONCE, request.now))
            return;
        foreach (var player in club.players)
            request.tell(player.id, GroupUpdatedCommand.name, except: except);
    }

    private static ClubMember toMember(Row row) => new(row.text("member_id")!, row.number("joined_at"));

    private StoredClub? findClubOf(string playerId) =>
        database.find("SELECT club_id FROM club_member WHERE member_id = @0", playerId) is { } row ? read(row.number("club_id")) : null;

    private StoredClub? read(int clubId) => database.find("SELECT * FROM club WHERE id = @0", clubId) is { } row ? read(row) : null;

    private StoredClub read(Row row) => new(row, [.. database
        .query("SELECT member_id, joined_at FROM club_member WHERE club_id = @0 ORDER BY joined_at, rowid", row.number("id")).Select(toMember)]);
}
