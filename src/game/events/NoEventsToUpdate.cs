namespace Velmora.Game.Events;

/// <summary>Stands where there are no live events to tell.</summary>
public sealed class NoEventsToUpdate : IEventsDataUpdater
{
    public Task sendLevelLostRequests() => Task.CompletedTask;
}
