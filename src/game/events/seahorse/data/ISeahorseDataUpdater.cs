namespace Velmora.Game.Events.Seahorse.Data;

/// <summary>Keeps the held state up to date: with each reply, when the time is up, and after a completion.</summary>
public interface ISeahorseDataUpdater
{
    event Action<SeahorseData> onUpdated;

    /// <summary>The latest of its own refreshes.</summary>
    Task refreshing { get; }

    /// <summary>Asks for the events status, and then for the race if the player still has it.</summary>
    Task refreshAsync();
}
