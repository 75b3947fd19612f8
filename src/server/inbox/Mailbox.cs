using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;
using Velmora.Game.Inbox.Messages;
using Velmora.Game.Inbox.Net;
using Velmora.Server.Neighbours;
using Velmora.Server.Store;

namespace Velmora.Server.Inbox;

/// <summary>The messages that the server keeps for its players.</summary>
public sealed class Mailbox(CommandRequest request)
{
    /// <summary>A player can cause so many messages in a minute, and no more.</summary>
    private const int MOST_A_MINUTE = 20;

    /// <summary>So many of a player's messages are kept, and beyond them only those whose content has not been taken yet.</summary>
    private const int MOST_KEPT = 500;

    private Database database => request.database;

    /// <summary>Whether the sender of the request has to wait before they write again.</summary>
    public bool isFlooding => database.find(
        "SELECT COUNT(*) AS sent FROM inbox_message WHERE sender_id = @0 AND sent_at BETWEEN @1 AND @2", request.playerId, request.now - 59,
        request.now)!.number("sent") >= MOST_A_MINUTE;

    /// <summary>Whether so much waits for a player already that nobody can send them more.</summary>
    public bool isFull(string playerId) => database
        .query("SELECT type, status FROM inbox_message WHERE player_id = @0", playerId).Count(isWaitingToPay) >= MOST_KEPT;

    /// <summary>Files a message and tells its receiver. Neighbours have no inbox.</summary>
    /// <param name="receiverId">A player's or a neighbour's id.</param>
    /// <param name="type">What it carries.</param>
    /// <param name="content">The content record of that type, which names others by their public ids only.</param>
    /// <param name="senderId">The player who has written it, if any has.</param>
    public void post(string receiverId, InboxMessageTypes type, object content, string? senderId = null)
    {
        if (Neighbourhood.find(receiverId) != null)
            return;
        file(receiverId, type, content, senderId);
        request.tell(receiverId, InboxUpdatedCommand.name);
    }

    /// <summary>Files a message that its receiver finds when their game asks the next time.</summary>
    public void file(string receiverId, InboxMessageTypes type, object content, string? senderId = null)
    {
        database.run("""
            INSERT INTO inbox_message (id, player_id, type, status, stamp, sent_at, content, sender_id)
            SELECT @0, @1, @2, @3, MAX(@7, IFNULL(MAX(stamp), 0) + 1), @4, @5, @6 FROM inbox_message WHERE player_id = @1
            """, Guid.NewGuid().ToString("N"), receiverId, (int)type, (int)InboxMessageStatuses.NEW, request.now,
            JsonMapper.write(content), senderId, WorldClock.now(request));
        foreach (var former in database.query(
            "SELECT id, type, status FROM inbox_message WHERE player_id = @0 ORDER BY stamp DESC LIMIT -1 OFFSET @1", receiverId, MOST_KEPT))
            if (!isWaitingToPay(former))
                database.run("DELETE FROM inbox_message WHERE id = @0", former.text("id"));
    }

    /// <summary>
    /// Puts the letters of two players together. All get new stamps, since each game asks for what is later than its latest.
    /// </summary>
    public void unite(string playerId, string formerId)
    {
        database.run("UPDATE inbox_message SET sender_id = @0 WHERE sender_id = @1", playerId, formerId);
        var letters = database.query("SELECT id, stamp FROM inbox_message WHERE player_id IN (@0, @1) ORDER BY sent_at, stamp",
            playerId, formerId);
        var stamp = letters.Select(static letter => letter.number("stamp")).Append(WorldClock.now(request)).Max();
        foreach (var letter in letters)
            database.run("UPDATE inbox_message SET player_id = @1, stamp = @2 WHERE id = @0", letter.text("id"), playerId, ++stamp);
    }

    /// <summary>
    /// The messages of the request's sender that are later than a stamp; all of them where that is of none, as it is when the game has
    /// got its latest message from another server.
    /// </summary>
    public JArray readAfter(int stamp) => new(database
        .query("""
            SELECT * FROM inbox_message WHERE player_id = @0
              AND (stamp > @1 OR NOT EXISTS (SELECT 1 FROM inbox_message WHERE player_id = @0 AND stamp = @1)) ORDER BY stamp
            """, request.playerId, stamp)
        .Select(row => new JObject
        {
            ["type"] = row.number("type"),
            ["id"] = row.text("id"),
            ["status"] = row.number("status"),
            ["timestamp"] = row.number("stamp"),
            ["sourceTimestamp"] = row.number("sent_at"),
            ["content"] = describe(row),
        }));

    private static bool isWaitingToPay(Row row) => new InboxMessage
    {
        type = (InboxMessageTypes)row.number("type"), status = (InboxMessageStatuses)row.number("status"),
    }.isWaitingToPay;

    /// <summary>The content; in the player's own letters they go by the device that asks.</summary>
    private JToken describe(Row row)
    {
        if (row.text("sender_id") != request.playerId)
            return new JRaw(row.text("content"));
        var letter = JsonMapper.parse(row.text("content")!);
        letter["from"] = request.deviceId;
        return letter;
    }

    public void setStatus(string messageId, InboxMessageStatuses status) =>
        database.run("UPDATE inbox_message SET status = @2 WHERE player_id = @0 AND id = @1", request.playerId, messageId, (int)status);
}
