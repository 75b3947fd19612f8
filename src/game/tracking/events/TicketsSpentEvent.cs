/*
 * Reports spent tickets. The box is read from the room during construction, and is null without a
 * room; the amounts follow from the currency record in fill.
 */
using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Events;

/// <summary>Tickets were paid.</summary>
public sealed class TicketsSpentEvent(int sessionId, int levelId, int levelVersion, TrackingRoomData? room)
    : CurrencyEvent(TrackingEventType.TICKETS_SPENT, sessionId, levelId, levelVersion)
{
    public int roomId, ticketsSpent, ticketsBalance;
    public string? boxId = room?.boxId;

    protected override void fill(TrackingCurrencyData data) => (ticketsSpent, ticketsBalance) = (data.ticketsSpent, data.ticketsBalance);
}
