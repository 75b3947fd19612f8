/*
 * Reports gained tickets with the new balance from the currency record. The source is fixed as
 * LEVEL_COMPLETE in fill; the record's currencyGainedSource is not consulted.
 */
using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Events;

/// <summary>Tickets came in.</summary>
public sealed class TicketsGainedEvent(int sessionId, int levelId, int levelVersion)
    : CurrencyEvent(TrackingEventType.TICKETS_GAINED, sessionId, levelId, levelVersion)
{
    public int ticketsGained, ticketsBalance;
    public CurrencyGainedSource source;

    protected override void fill(TrackingCurrencyData data) =>
        (ticketsGained, ticketsBalance, source) = (data.ticketsGained, data.ticketsBalance, CurrencyGainedSource.LEVEL_COMPLETE);
}
