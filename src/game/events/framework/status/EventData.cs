namespace Velmora.Game.Events.Framework.Status;

/// <summary>How one event stands for the player.</summary>
/// <param name="activated">Whether the player has picked it.</param>
/// <param name="timeToNextEvent">Seconds until the next edition; 0 when none is announced.</param>
/// <param name="id">Of the current edition.</param>
public sealed record EventData(GameEventType eventType, bool available, bool joined, bool completed, bool activated,
    int timeToNextEvent, int id)
{
    /// <summary>Whether it has opened since the player picked this round's events, and is offered beside them.</summary>
    public bool justOpened { get; init; }

    public static EventData createFrom(GetEventsStatusCommand.Event entry) =>
        new(entry.getEventType(), entry.available, entry.joined, entry.completed, entry.activated, entry.timeToNextEvent, entry.id)
        {
            justOpened = entry.justOpened,
        };

    /// <summary>How it stands some seconds later. An edition that is announced stays so until the server has it on offer.</summary>
    public EventData after(int seconds) =>
        timeToNextEvent == 0 || seconds == 0 ? this : this with { timeToNextEvent = Math.Max(1, timeToNextEvent - seconds) };

    public static EventData createEmpty(GameEventType type) => new(type, false, false, false, false, 0, 0);

    public override string ToString() =>
        $"{Enum.GetName(eventType)}: available {available}, joined:{joined}, completed:{completed}, activated:{activated} timeToNextEvent: {timeToNextEvent}";
}
