namespace Velmora.Game.Clubs.Core;

/// <inheritdoc/>
public sealed class GroupCommandEvents : IGroupCommandEvents
{
    private readonly List<(Type type, Delegate listener)> _listeners = [];

    public void assingOn<T>(Action<T> listener) => _listeners.Add((typeof(T), listener));

    public void receivedResponse<T>(T reply)
    {
        foreach (var (type, listener) in _listeners.ToArray())
            if (type == typeof(T))
                ((Action<T>)listener)(reply);
    }
}
