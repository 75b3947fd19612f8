/*
 * Asks the factory for a flow at each call and runs it once with the caller's callback.
 */
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Seahorse.Flows;

/// <inheritdoc/>
public sealed class SeahorseIconFlowHandler(IEventFlowFactory flows) : ISeahorseIconFlowHandler
{
    public void executeFlow(Action complete) => flows.create().executeOnce(complete);
}
