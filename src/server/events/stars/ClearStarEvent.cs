using Newtonsoft.Json.Linq;

namespace Velmora.Server.Events.Stars;

/// <summary>Takes a tester out of one variant: of the edition that is named, or of any.</summary>
public sealed class ClearStarEvent : StarsCommand
{
    public override bool isForTesters => true;

    protected override CommandReply execute(CommandRequest request, Entry entry)
    {
        if (names(request, entry) && (request.number("id") == 0 || request.number("id") == entry.editionId))
            entry.reset();
        return CommandReply.success(new JObject());
    }
}
