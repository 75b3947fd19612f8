namespace Velmora.Engine;

/// <summary>A scene on its way in.</summary>
public sealed class SceneLoading
{
    private readonly TaskCompletionSource _finished = new();

    internal SceneLoading(string path, bool isHeld)
    {
        this.path = path;
        this.isHeld = isHeld;
    }

    /// <summary>The resource path of the scene.</summary>
    public string path { get; }

    /// <summary>How far it is, 0 to 1; 0.9 when it only waits for its activation.</summary>
    public float progress { get; internal set; }

    /// <summary>Whether it must wait for <see cref="activate"/>.</summary>
    public bool isHeld { get; private set; }

    /// <summary>Whether everything is built and only the activation is left.</summary>
    public bool isReady { get; internal set; }

    /// <summary>Whether it is the current scene now.</summary>
    public bool isDone => _finished.Task.IsCompletedSuccessfully;

    /// <summary>Ends when the scene is active; fails when there is no such scene.</summary>
    public Task finished => _finished.Task;

    /// <summary>Lets it become the current scene as soon as it is ready.</summary>
    public void activate() => isHeld = false;

    /// <summary>Takes that back, unless it is the current scene already: it waits for another <see cref="activate"/>.</summary>
    public void hold() => isHeld = !isDone;

    internal void finish()
    {
        progress = 1;
        _finished.TrySetResult();
    }

    internal void fail(Exception error) => _finished.TrySetException(error);
}
