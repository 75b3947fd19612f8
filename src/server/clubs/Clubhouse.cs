using Velmora.Game.Clubs.Net;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;
using Velmora.Server.Clubs.Help;
using Velmora.Server.Clubs.Neighbours;
using Velmora.Server.Neighbours;
using Velmora.Server.Store;

namespace Velmora.Server.Clubs;

/// <summary>Keeps clubs and their members. A club that is found here has been brought up to the present first.</summary>
public sealed class Clubhouse(CommandRequest request)
{
    private GroupsConfig? _config;
    private int? _now;

    /// <summary>The present moment by the clock that never falls back.</summary>
    public int now => _now ??= WorldClock.now(request);

    public GroupsConfig config => _config ??= request.content.configs.FirstOrDefault(static file => file.name == "groups") is { } file
        ? JsonMapper.read<GroupsConfig>(file.json.ToString())
        : throw new InvalidOperationException("Clubs need the configuration \"groups\"");

    private Database database => request.database;

    /// <summary>The club of the request's sender.</summary>
    public StoredClub? findOwn() =>
        database.find("SELECT club_id FROM club_member WHERE member_id = @0", request.deviceId) is { } row ? find(row.number("club_id")) : null;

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

    /// <summary>All clubs as they were last stored: good enough for lists.</summary>
    public List<StoredClub> readAll()
    {
        NeighbourClubs.foundOnce(request, this);
        var members = database.query("SELECT * FROM club_member ORDER BY joined_at, rowid").ToLookup(static row => row.number("club_id"), toMember);
        return [.. database.query("SELECT * FROM club ORDER BY id").Select(row => new StoredClub(row, [.. members[row.number("id")]]))];
    }

    /// <summary>Founds a club and returns its id.</summary>
    public int found(ClubProfile profile, string ownerId, int at)
    {
        var isOfNeighbours = Neighbourhood.find(ownerId) != null;
        var id = database.find("""
            INSERT INTO club (name, description, icon, is_open, min_level, location, owner_id, is_of_neighbours, next_arrival)
            VALUES (@0, @1, @2, @3, @4, @5, @6, @7, @8) RETURNING id
            """, profile.name, profile.description, profile.icon, profile.isOpen, profile.minLevel, profile.location, ownerId, isOfNeighbours,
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
    public void admit(StoredClub club, string deviceId)
    {
        seat(club.id, deviceId, now);
        club.members.Add(new ClubMember(deviceId, now));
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

    /// <summary>Tells the club's players that it has changed.</summary>
    /// <param name="club">Which.</param>
    /// <param name="except">One whose game asks again by itself.</param>
    public void announce(StoredClub club, string? except = null)
    {
        foreach (var player in club.players.Where(player => player.id != except))
            request.server.push(GroupUpdatedCommand.name, null, player.id);
    }

    private static ClubMember toMember(Row row) => new(row.text("member_id")!, row.number("joined_at"));

    private StoredClub? read(int clubId) => database.find("SELECT * FROM club WHERE id = @0", clubId) is { } row
        ? new StoredClub(row, [.. database.query("SELECT * FROM club_member WHERE club_id = @0 ORDER BY joined_at, rowid", clubId).Select(toMember)])
        : null;
}
