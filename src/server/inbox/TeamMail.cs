using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Json;
using Velmora.Game.Inbox.Messages;
using Velmora.Server.Accounts;

namespace Velmora.Server.Inbox;

/// <summary>The desk of the game's team: the letters between it and the players, who go by their short ids here.</summary>
public sealed class TeamMail(GameServer server)
{
    public const string SENDER = ApplicationConstants.PRODUCT_NAME;

    private const int LETTERS_SHOWN = 50;

    /// <summary>The latest letters in both directions, oldest first: the last of each player before any second one.</summary>
    public List<(string player, DateTimeOffset at, bool isFromPlayer, string text)> read() => server.actFor("", request => request.database
        .query("""
            SELECT * FROM (
              SELECT (SELECT MIN(user_id) FROM user WHERE account_id = account.id) AS user_id, sent_at, content, inbox_message.rowid AS number,
                ROW_NUMBER() OVER (PARTITION BY player_id ORDER BY inbox_message.rowid DESC) AS age
              FROM inbox_message JOIN account USING (player_id) WHERE type = @0 ORDER BY age, number DESC LIMIT @1)
            ORDER BY number DESC
            """,
            (int)InboxMessageTypes.DEVELOPERS_MESSAGE, LETTERS_SHOWN)
        .Select(static row => (row, letter: JsonMapper.read<DevelopersMessage.Content>(row.text("content")!)))
        .Select(static one => (User.toShortId(one.row.number("user_id")), DateTimeOffset.FromUnixTimeSeconds(one.row.number("sent_at")),
            one.letter.direction == DevelopersMessage.FROM_PLAYER, one.letter.message ?? ""))
        .Reverse().ToList());

    /// <summary>Writes a letter that the player can answer; false when nobody has that id.</summary>
    public bool write(string shortId, string text) => server.actFor("", request =>
    {
        var user = request.accounts.findUserByShortId(shortId);
        if (user != null)
            new Mailbox(request).post(request.accounts.findPlayer(user.deviceId), InboxMessageTypes.DEVELOPERS_MESSAGE,
                new DevelopersMessage.Content { message = text, from = SENDER, direction = DevelopersMessage.FROM_TEAM, replyTo = "" });
        return user != null;
    });
}
