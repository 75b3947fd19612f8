namespace Velmora.Server.Events;

/// <summary>A level of which the server hears only now, because the line was away or the game had ended.</summary>
internal static class LateReport
{
    /// <summary>Lets it count as of its own moment, and answers as of now.</summary>
    public static CommandReply answer(CommandRequest request, Func<CommandRequest, CommandReply> execute)
    {
        var reply = execute(request);
        return request.secondsAgo == 0 || !request.data.ContainsKey(CommandRequest.ACTION) ? reply : execute(request.asQuestion());
    }
}
