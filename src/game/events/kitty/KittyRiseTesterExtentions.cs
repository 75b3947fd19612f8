/*
 * Asks the flow provider for the flows after a win or a loss with this event's type filled in;
 * both methods only forward and keep no state.
 */
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Moments;

namespace Velmora.Game.Events.Kitty;

/// <summary>Short ways for testers to what this event shows.</summary>
public static class KittyRiseTesterExtentions
{
    public static List<FlowEntry> getKittyRisePostWinFlows(this EventFlowProvider provider) =>
        provider.getPostWinFlowsFor(GameEventType.KittyRise);

    public static List<FlowEntry> getKittyRisePostLoseFlows(this EventFlowProvider provider) =>
        provider.getPostLoseFlowsFor(GameEventType.KittyRise);
}
