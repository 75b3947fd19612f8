namespace Velmora.Game.App.Platform;

/// <summary>A desktop has no such services: there is nothing to wait for.</summary>
public sealed class OnlineServicesInitializer : Component, IOnlineServicesInitializer
{
    public event Action? onInitialized;

    public bool inititialized { get; private set; }

    public void awaitInitialization(Action? OnInitialized)
    {
        if (inititialized)
            OnInitialized?.Invoke();
        else
            onInitialized += OnInitialized;
    }

    protected override void onFirstFrame()
    {
        inititialized = true;
        onInitialized?.Invoke();
    }
}
