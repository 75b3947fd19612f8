using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Moments;

namespace Velmora.Game.Events.Stars;

/// <summary>Short ways for testers to what this event shows.</summary>
public static class StarsEventTesterExtentions
{
    public static List<FlowEntry> getStarsEventPostWinFlows(this EventFlowProvider provider) =>
        provider.getPostWinFlowsFor(GameEventType.StarsEvent);
}
