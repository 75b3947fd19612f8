using Newtonsoft.Json.Linq;

namespace Velmora.Server.Events;

/// <summary>A level of which the server hears only now, because the line was away or the game had ended.</summary>
internal static class LateReport
{
    private const string ACTION = "action";
    private const int NONE = -1;

    /// <summary>Lets it count as of its own moment, and answers as of now.</summary>
    public static CommandReply answer(CommandRequest request, Func<CommandRequest, CommandReply> execute)
    {
        var reply = execute(request);
        if (request.secondsAgo == 0 || !request.data.ContainsKey(ACTION))
            return reply;
        return execute(request with
        {
            data = new JObject(request.data) { [ACTION] = NONE, ["secondsAgo"] = 0, ["debugTimeRewind"] = 0 },
        });
    }
}
