using Velmora.Game.Net.Transport;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server;

/// <summary>
/// Turns away what no game has sent, what has come before, and what is too long for its command. That is known from the envelope alone, so
/// nobody has the server take a request apart who may not ask anything. Any thread may call it.
/// </summary>
/// <param name="signSalt">What games sign with.</param>
/// <param name="startedAt">What was signed before counts as old.</param>
internal sealed class RequestGate(string signSalt, int startedAt)
{
    private readonly RecentRequests _recentRequests = new(startedAt);
    private readonly RareWarnings _warnings = new();

    /// <summary>The refusal of a request; null for one that may go on.</summary>
    /// <param name="sender">Over which it has come.</param>
    /// <param name="envelope">What stands around its data.</param>
    /// <param name="text">All of it.</param>
    /// <param name="longest">So many characters it may have.</param>
    /// <param name="now">The present moment.</param>
    public CommandReply? refuse(ServerConnection sender, RequestEnvelope envelope, string text, int longest, int now)
    {
        if (refuseStranger(envelope) is { } refusal)
            return refusal;
        sender.isGame = true;
        if (envelope.name == "")
            return refuse(StatusCode.INVALID_DATA, "a request whose name is none");
        if (text.Length > longest)
            return refuse(StatusCode.INVALID_DATA, "a request that is too long for its command");
        if (sender.isRemote)
        {
            // It may only be the player's clock.
            if (!_recentRequests.isFresh(envelope.signedAt!.Value, now))
                return CommandReply.askAgain;
            if (!_recentRequests.add(envelope.id.Length > 0 ? envelope.id : ClientServerUtils.MD5(envelope.name + text), now))
                return refuse(StatusCode.PERMISSION_DENIED, "a request that has come before");
        }
        sender.hears = true;
        return null;
    }

    /// <summary>Refuses a request that is too long to be taken in. Until now a game's connection may have had only little room.</summary>
    public CommandReply refuseTooLong(ServerConnection sender, RequestEnvelope envelope)
    {
        if (sender.isGame || !envelope.isSigned(signSalt))
            return refuse(StatusCode.INVALID_DATA, "a request that is too long");
        sender.isGame = true;
        return CommandReply.askAgain;
    }

    /// <summary>The refusal of a request that no game has signed; null for any other.</summary>
    public CommandReply? refuseStranger(RequestEnvelope envelope) =>
        envelope.signedAt == null ? refuse(StatusCode.INVALID_DATA, "a request that can't be read")
        : !envelope.isSigned(signSalt) ? refuse(StatusCode.PERMISSION_DENIED,
            "a request with a wrong signature; a game's \"signSalt\" must be this server's VELMORA_SIGN_SALT")
        : null;

    /// <summary>Notes, now and then, what was refused.</summary>
    public CommandReply refuse(StatusCode status, string what)
    {
        _warnings.tell($"[GameServer] refused {what}");
        return new CommandReply(status);
    }
}
