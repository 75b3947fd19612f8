namespace Velmora.Server;

/// <summary>The games that are connected, found by their device without a look at all others. Any thread may call it.</summary>
internal sealed class ConnectedGames
{
    private readonly Lock _lock = new();

    /// <summary>The arrays are never changed, so that whoever has got one can go through it.</summary>
    private readonly Dictionary<string, ServerConnection[]> _byDevice = [];

    public void add(ServerConnection connection)
    {
        lock (_lock)
            _byDevice[connection.deviceId] = [.. _byDevice.GetValueOrDefault(connection.deviceId, []), connection];
    }

    public void remove(ServerConnection connection)
    {
        lock (_lock)
            if (_byDevice.GetValueOrDefault(connection.deviceId, []).Where(other => other != connection).ToArray() is { Length: > 0 } rest)
                _byDevice[connection.deviceId] = rest;
            else
                _byDevice.Remove(connection.deviceId);
    }

    /// <summary>Those of a device that have shown that they are games; without one, those of all devices.</summary>
    public IReadOnlyList<ServerConnection> find(string? deviceId)
    {
        lock (_lock)
            return deviceId == null ? [.. _byDevice.Values.SelectMany(static all => all).Where(static one => one.hears)]
                : Array.FindAll(_byDevice.GetValueOrDefault(deviceId, []), static one => one.hears);
    }
}
