using Velmora.Game.Account.Progress;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Stars.Data;

/// <summary>Turns the stars event's data into what others work with.</summary>
public static class StarsEventDataExtentions
{
    public static IEventExpiratonDataProvider asExpirationData(this StarsEventData data) => new EventExpirationDataProvider(data.cooldown);

    public static GameEventType asGameEventType(this StarsEventType type) =>
        type == StarsEventType.STARS_EVENT_FOR_BEGINNERS ? GameEventType.StarsEventForBegginers : GameEventType.StarsEvent;

    /// <summary>How the variant stands that the player has joined; null while they have joined neither.</summary>
    public static EventData? findJoinedStars(this IEventsDataHolder status) =>
        new[] { GameEventType.StarsEvent, GameEventType.StarsEventForBegginers }.Select(status.getEventData)
            .FirstOrDefault(static one => one.joined);
}
