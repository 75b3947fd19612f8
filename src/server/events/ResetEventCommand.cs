/*
 * Resets the entry it is handed and answers with an empty object; a subclass only has to name the
 * rules.
 */
using Newtonsoft.Json.Linq;

namespace Velmora.Server.Events;

/// <summary>Lets a tester begin an event again.</summary>
public abstract class ResetEventCommand<TRules> : EventCommand<TRules> where TRules : EventRules
{
    public override bool isForTesters => true;

    protected override CommandReply execute(CommandRequest request, Entry entry)
    {
        entry.reset();
        return CommandReply.success(new JObject());
    }
}
