using Newtonsoft.Json.Linq;

namespace Velmora.Server.Events.Stars;

/// <summary>Gives a tester a new leaderboard and new boxes in the same edition.</summary>
public sealed class NextStarSubEvent : StarsCommand
{
    public override bool isForTesters => true;

    protected override CommandReply execute(CommandRequest request, Entry entry)
    {
        if (!names(request, entry) || !entry.isRunning)
            return notAvailable;
        rules.startNextSubEvent(entry);
        return CommandReply.success(new JObject());
    }
}
