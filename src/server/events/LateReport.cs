namespace Velmora.Server.Events;

/// <summary>A level of which the server hears only now, because the line was away or the game had ended.</summary>
internal static class LateReport
{
    /// <summary>Lets it count as of its own moment, and answers as of now where the answer says how things stand.</summary>
    public static CommandReply answer(ServerCommand command, CommandRequest request, Func<CommandRequest, CommandReply> execute)
    {
        if (request.number("secondsAgo") is not (> 0 and var seconds) || !command.tellsOfLevel(request))
            return execute(request);
        // Nobody knows any more whether an older one has been counted before.
        if (request.now - seconds < KeptReplies.getOldest(request))
            return execute(request.asQuestion());
        var reply = execute(request with { secondsLate = seconds });
        return command.saysHowThingsStand ? execute(request.asQuestion()) : reply;
    }
}
