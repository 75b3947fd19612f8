using Velmora.Game.Account.Progress;

namespace Velmora.Game.Events.Framework.Selection;

/// <summary>The order in which events are offered: the same all day, and another the next.</summary>
public static class EventOrder
{
    private const int FEWEST_TO_ROTATE = 3;

    /// <param name="history">What was offered when the order last had to be turned; it is brought up to date.</param>
    public static List<GameEventType> shuffle(IEnumerable<GameEventType> types, int seed, EventPersistenceData history)
    {
        var chance = new Chance((ulong)seed);
        var order = types.Select(type => (type, lot: chance.next())).OrderBy(static one => one.lot).Select(static one => one.type).ToList();
        var shown = order.Take(EventSelectionContext.MAX_EVENTS_TO_DISPLAY).ToList();
        if (history.getLastSeed() == seed || !history.areTheSameEventsShown(shown) || order.Count < FEWEST_TO_ROTATE)
            return order;
        history.update(seed, shown);
        return [.. order[1..], order[0]];
    }
}
