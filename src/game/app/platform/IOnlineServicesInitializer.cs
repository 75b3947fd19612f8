namespace Velmora.Game.App.Platform;

/// <summary>Starts the platform's own services for games, such as its store.</summary>
public interface IOnlineServicesInitializer
{
    bool inititialized { get; }

    /// <summary>Raised once.</summary>
    event Action onInitialized;

    /// <summary>Calls back when the services are there, at once if they are.</summary>
    void awaitInitialization(Action? OnInitialized);
}
