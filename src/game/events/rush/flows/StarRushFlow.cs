/*
 * Gives the star rush flows their shared services, the popup context and one way to close a race.
 * A derived flow supplies run and calls complete when the race should be claimed.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Rush.Screens;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Rush.Flows;

/// <summary>What the flows of the star rush work with.</summary>
public abstract class StarRushFlow : AsyncEventFlow
{
    [InjectFromServiceLocator] protected readonly IModel _model = null!;
    [InjectFromServiceLocator] protected readonly IStarRushDataRequester _requester = null!;
    [InjectFromServiceLocator] protected readonly IEventsStatusRequester _eventsStatusRequester = null!;

    protected StarRushPopupContext screen => _model.getContext<StarRushPopupContext>(StarRushPopupContext.NAME)!;

    /// <summary>Claims the race, and learns what comes next.</summary>
    protected async Task<StarRushData> complete()
    {
        // The claim comes first, so the status asked for next can already take it into account.
        // Callers get the claim's own reply, whose complete flag the reward flow checks.
        var data = await _requester.completeEventAsync();
        await _eventsStatusRequester.requestAsync().patiently();
        return data;
    }
}
