/*
 * Keeps the requests for help in one club: it opens them, files the answers of players and
 * neighbours, and describes both for each member. A player's request is a row in club_request, and
 * its answers are rows in club_help, tied to it by asker, kind and asked_at. Lookups for the whole
 * club are loaded at first use and then kept, so that one desk can describe many members. They are
 * not refreshed by ask, answer or catchUp, so write first and describe afterwards, or take a new
 * desk.
 */
using Newtonsoft.Json.Linq;
using Velmora.Game.Clubs.Core;
using Velmora.Server.Clubs.Neighbours;
using Velmora.Server.Inbox;
using Velmora.Server.Neighbours;
using Velmora.Server.Store;

namespace Velmora.Server.Clubs.Help;

/// <summary>The requests for help in one club, and their answers.</summary>
public sealed class HelpDesk(CommandRequest request, GroupsConfig config, StoredClub club)
{
    /// <summary>
    /// One moment for the whole desk, so that all its requests are judged by the same clock.
    /// </summary>
    private readonly int _now = WorldClock.now(request);
    /// <summary>
    /// This and the next two lookups cover the whole club, so describing many members takes one
    /// query for each lookup. Null means not loaded yet.
    /// </summary>
    private Dictionary<(string askerId, string kind), HelpRequest>? _asked;
    private Dictionary<(string helperId, string kind), (int total, int weekly)>? _sent;
    private ILookup<(string askerId, string kind, int askedAt), string>? _helpers;
    /// <summary>
    /// What findTwins gives for the sender in this club. canHelp turns down a request whose asker
    /// is among them.
    /// </summary>
    private HashSet<string>? _twins;

    private Database database => request.database;

    /// <summary>Opens a request of the sender, unless their last one is still open.</summary>
    public bool ask(HelpKind kind)
    {
        // The last request counts in whatever club it was made, so changing clubs does not shorten
        // the wait.
        if (findStored(request.playerId, kind) is { } last && secondsLeft(last) > 0)
            return false;
        // The new asked_at also keeps answers to the older request from counting for this one.
        database.run("INSERT OR REPLACE INTO club_request (asker_id, kind, club_id, asked_at) VALUES (@0, @1, @2, @3)",
            request.playerId, kind.name, club.id, _now);
        return true;
    }

    /// <summary>Lets the sender answer a member's request, if they may.</summary>
    public bool answer(ClubMember asker, HelpKind kind)
    {
        // The helpers are read afresh here and not taken from the kept lookup, so an answer filed
        // a moment ago by this desk counts.
        if (find(asker, kind) is not { } open || !canHelp(open, helpersOf(open)))
            return false;
        give(open, request.playerId, _now);
        return true;
    }

    /// <summary>Files the answers that neighbours have given to players by now, and says whether there were any.</summary>
    public bool catchUp()
    {
        var hasHelped = false;
        // Without neighbours nothing can fall due, so the query is spared.
        if (!club.neighbours.Any())
            return false;
        // A row can still name this club after its asker has left, and is then skipped. The |=
        // does not stop at the first success, so the other requests are still worked through.
        foreach (var row in database.query("SELECT * FROM club_request WHERE club_id = @0", club.id))
            if (club.find(row.text("asker_id")) is { } asker)
                hasHelped |= letNeighboursAnswer(read(row), asker);
        return hasHelped;
    }

    /// <summary>
    /// Describes one kind of help for a member, with canHelp seen from the sender's side.
    /// askedInGroup and askHelpTs still tell of a player's last request when it has run out, while
    /// askHelpExp and the received count are then 0.
    /// </summary>
    public JObject describe(ClubMember member, HelpKind kind)
    {
        var asked = find(member, kind);
        var left = asked == null ? 0 : secondsLeft(asked);
        // A request that has run out does not load the lookup, and its empty list does no harm, as
        // canHelp tests the time first.
        var helpers = left == 0 ? [] : (_helpers ??= readHelpers())[(member.id, kind.name, asked!.askedAt)].ToList();
        return new JObject
        {
            ["askHelp"] = left > 0,
            ["askedInGroup"] = asked?.clubId ?? 0,
            ["askHelpTs"] = asked?.askedAt ?? 0,
            ["askHelpExp"] = left,
            ["canHelp"] = asked != null && canHelp(asked, helpers),
            [kind.receivedKey] = left > 0 ? helpers.Count + asked!.answersOfNeighbours : 0,
            [kind.sentKey] = countSent(member, kind).total + countAmongNeighbours(member, kind, 0),
        };
    }

    /// <summary>How often a member has helped since Monday.</summary>
    public int countSentThisWeek(ClubMember member, HelpKind kind) =>
        countSent(member, kind).weekly + countAmongNeighbours(member, kind, NeighbourHabits.startOfWeek(_now));

    /// <summary>
    /// A span from 0 gives the total, one from the start of the week the weekly count. For players
    /// and for other kinds it adds nothing.
    /// </summary>
    private int countAmongNeighbours(ClubMember member, HelpKind kind, int since) =>
        member.isNeighbour && kind == HelpKind.lives ? new NeighbourHabits(member).helpsAmongNeighbours(since, _now) : 0;

    /// <summary>
    /// Counts by who helped, wherever the answer was given. The CASE yields null for answers before
    /// this week, which COUNT passes over, and a member without any gets (0, 0).
    /// </summary>
    private (int total, int weekly) countSent(ClubMember member, HelpKind kind)
    {
        _sent ??= database.query("""
            SELECT helper_id, kind, COUNT(*) AS total, COUNT(CASE WHEN at >= @1 THEN 1 END) AS weekly
            FROM club_member JOIN club_help ON helper_id = member_id WHERE club_member.club_id = @0 GROUP BY helper_id, kind
            """, club.id, NeighbourHabits.startOfWeek(_now)).ToDictionary(
            static row => (row.text("helper_id")!, row.text("kind")!), static row => (row.number("total"), row.number("weekly")));
        return _sent.GetValueOrDefault((member.id, kind.name));
    }

    /// <summary>
    /// Asked at 1000 with a duration of 600, a request has 200 seconds left at 1400, and 0 from
    /// 1600 on.
    /// </summary>
    private int secondsLeft(HelpRequest asked) => Math.Max(0, asked.askedAt + asked.kind.duration(config) - _now);

    /// <summary>
    /// findTwins comes last, so it is called only when all else allows the help, and once for each
    /// desk. With a limit of 5, three helpers and one answer of neighbours leave room for one more.
    /// </summary>
    private bool canHelp(HelpRequest asked, List<string> helpers) =>
        secondsLeft(asked) > 0 && asked.clubId == club.id && asked.askerId != request.playerId && club.find(request.playerId) != null
        && !helpers.Contains(request.playerId) && helpers.Count + asked.answersOfNeighbours < asked.kind.mostAnswers(config)
        && !(_twins ??= request.accounts.findTwins(request.playerId, club.id)).Contains(asked.askerId);

    /// <summary>
    /// A neighbour's request comes from their habits, a player's from the table.
    /// </summary>
    private HelpRequest? find(ClubMember member, HelpKind kind) =>
        member.isNeighbour ? new NeighbourHabits(member).findRequest(kind, config, club, _now)
            : (_asked ??= readAll()).GetValueOrDefault((member.id, kind.name));

    /// <summary>What the club's players have asked for last, here or in another club.</summary>
    private Dictionary<(string askerId, string kind), HelpRequest> readAll() => database
        .query("SELECT club_request.* FROM club_member JOIN club_request ON asker_id = member_id WHERE club_member.club_id = @0", club.id)
        .ConvertAll(read).ToDictionary(static asked => (asked.askerId, asked.kind.name));

    /// <summary>
    /// Reads a single row, so that ask need not load the requests of the whole club.
    /// </summary>
    private HelpRequest? findStored(string askerId, HelpKind kind) =>
        database.find("SELECT * FROM club_request WHERE asker_id = @0 AND kind = @1", askerId, kind.name) is { } row
            ? read(row)
            : null;

    /// <summary>Who has answered the members' requests that can still be open.</summary>
    private ILookup<(string askerId, string kind, int askedAt), string> readHelpers() => database.query("""
        SELECT club_help.* FROM club_member JOIN club_help ON asker_id = member_id
        WHERE club_id = @0 AND kind IN (@1, @2, @3) AND asked_at > @4
        """, club.id, HelpKind.lives.name, HelpKind.tickets.name, HelpKind.animationCredits.name,
        _now - Math.Max(config.askCooldown, config.acCooldown))
        .ToLookup(static row => (row.text("asker_id")!, row.text("kind")!, row.number("asked_at")), static row => row.text("helper_id")!);

    private static HelpRequest read(Row row) =>
        new(row.text("asker_id")!, HelpKind.find(row.text("kind")!), row.number("club_id"), row.number("asked_at"));

    private List<string> helpersOf(HelpRequest asked) => [.. database
        .query("SELECT helper_id FROM club_help WHERE asker_id = @0 AND kind = @1 AND asked_at = @2", asked.askerId,
            asked.kind.name, asked.askedAt)
        .Select(static row => row.text("helper_id")!)];

    /// <summary>
    /// Files late what has fallen due since the last call, each answer with the time at which it
    /// was due.
    /// </summary>
    private bool letNeighboursAnswer(HelpRequest asked, ClubMember asker)
    {
        var helpers = helpersOf(asked);
        // Nothing falls due after the request has run out, however late this is called: asked at
        // 1000 for 600 seconds and looked at by 5000, it counts answers up to 1600.
        var until = Math.Min(_now, asked.askedAt + asked.kind.duration(config));
        // Times run from the asking or from the asker's joining, whichever is later. The earliest
        // answers get the places that are left, and with none left Take yields nothing.
        var due = club.neighbours
            .Where(neighbour => !helpers.Contains(neighbour.id))
            .Select(neighbour =>
                (neighbour.id, at: new NeighbourHabits(neighbour).answerTime(Math.Max(asked.askedAt, asker.joinedAt), club)))
            .Where(answer => answer.at <= until)
            .OrderBy(static answer => answer.at)
            .Take(asked.kind.mostAnswers(config) - helpers.Count)
            .ToList();
        // helpersOf finds these rows the next time, which keeps a neighbour from answering the
        // same request twice.
        foreach (var (helperId, at) in due)
            give(asked, helperId, at);
        return due.Count > 0;
    }

    /// <summary>
    /// Files an answer and sends the asker a letter about it, for players and neighbours alike.
    /// Callers must have checked that the answer is allowed, as nothing is tested here.
    /// </summary>
    private void give(HelpRequest asked, string helperId, int at)
    {
        database.run("INSERT INTO club_help (asker_id, kind, asked_at, helper_id, at) VALUES (@0, @1, @2, @3, @4)",
            asked.askerId, asked.kind.name, asked.askedAt, helperId, at);
        // The helper is described as the asker would see them, so a copy of the request carries
        // the asker's id. The mailbox below gets the sender's own request.
        var helper = new People(request with { playerId = asked.askerId }).describe(helperId);
        new Mailbox(request).post(asked.askerId, asked.kind.message,
            new { from = helper.id, helper.name, helper.avatarId, fbId = "", groupId = club.id, rewardId = asked.kind.rewardId(config) });
    }
}
