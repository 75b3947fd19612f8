namespace Velmora.Game.Events.Framework.Status;

/// <summary>Asks the server how all events stand.</summary>
public interface IEventsStatusRequester
{
    event Action<IEnumerable<EventData>> onDataRecieved;

    /// <summary>Ends when the holder has the answer. A refusal is an empty list; without a usable reply it fails.</summary>
    Task<IEnumerable<EventData>> requestAsync();
}
