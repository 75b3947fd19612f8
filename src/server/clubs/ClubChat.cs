using Newtonsoft.Json.Linq;
using Velmora.Game.Clubs.Net;
using Velmora.Server.Neighbours;
using Velmora.Server.Store;

namespace Velmora.Server.Clubs;

/// <summary>What the players of a club have written to each other.</summary>
public sealed class ClubChat(CommandRequest request, StoredClub club)
{
    public const int LONGEST_TEXT = 300;

    private const int MESSAGES_KEPT = 200;
    private const int MOST_A_MINUTE = 20;

    private Database database => request.database;

    /// <summary>Whether the sender of the request has to wait before they write again.</summary>
    public bool isFlooding => database.find(
        "SELECT COUNT(*) AS written FROM club_chat WHERE club_id = @0 AND author_id = @1 AND at BETWEEN @2 AND @3",
        club.id, request.playerId, request.now - 59, request.now)!.number("written") >= MOST_A_MINUTE;

    public JObject read()
    {
        var rows = database.query("SELECT * FROM club_chat WHERE club_id = @0 ORDER BY id", club.id);
        var authors = rows.Select(static row => row.text("author_id")!)
            .Distinct().ToDictionary(static id => id, new People(request).describe);
        return new JObject
        {
            ["chat"] = new JArray(rows.Select(row => describe(authors[row.text("author_id")!], row.number("at"), row.text("text")!)))
        };
    }

    /// <summary>
    /// Adds the sender's message and passes it on to every player, each of whom knows its author under their own id for them.
    /// </summary>
    public void write(string text)
    {
        database.run("INSERT INTO club_chat (club_id, author_id, at, text) VALUES (@0, @1, @2, @3)", club.id,
            request.playerId, request.now, text);
        database.run("DELETE FROM club_chat WHERE id IN (SELECT id FROM club_chat WHERE club_id = @0 ORDER BY id DESC LIMIT -1 OFFSET @1)",
            club.id, MESSAGES_KEPT);
        foreach (var player in club.players)
            request.tell(player.id, ChatMessageReceivedCommand.name,
                reader => new JObject { ["message"] = describe(new People(reader).describe(request.playerId), request.now, text) });
    }

    private static JObject describe(Person author, int at, string text)
    {
        var message = author.toJson();
        (message["ts"], message["text"]) = (at, text);
        return message;
    }
}
