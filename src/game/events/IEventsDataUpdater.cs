namespace Velmora.Game.Events;

/// <summary>Tells the live events how levels end.</summary>
public interface IEventsDataUpdater
{
    /// <summary>Ends when every event has heard of the lost level.</summary>
    Task sendLevelLostRequests();
}
