using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Velmora.Server;

namespace Velmora.Host;

/// <summary>Turns connections away that are too many, in all or from one address.</summary>
public sealed class ConnectionCount(HostLimits limits)
{
    private readonly RareWarnings _warnings = new();
    private readonly Lock _lock = new();
    private readonly Dictionary<string, int> _byAddress = [];
    private int _all;

    /// <summary>Stands before whatever serves a connection.</summary>
    public ConnectionDelegate guard(ConnectionDelegate next) => connection => serve(
        (connection.RemoteEndPoint as IPEndPoint)?.Address ?? IPAddress.Loopback, () => next(connection), connection.Abort);

    /// <summary>Serves one that comes from an address, if there is room for it.</summary>
    public async Task serve(IPAddress address, Func<Task> next, Action refuse)
    {
        var name = nameOf(address);
        if (!enter(name, IPAddress.IsLoopback(address)))
        {
            refuse();
            return;
        }
        try
        {
            await next();
        }
        finally
        {
            leave(name);
        }
    }

    // Whoever has one address of the newer kind has billions of them, which begin alike.
    private static string nameOf(IPAddress address) => address switch
    {
        { IsIPv4MappedToIPv6: true } => address.MapToIPv4().ToString(),
        { AddressFamily: AddressFamily.InterNetworkV6 } => Convert.ToHexString(address.GetAddressBytes()[..8]),
        _ => address.ToString(),
    };

    private bool enter(string name, bool isThisMachine)
    {
        lock (_lock)
        {
            var before = _byAddress.GetValueOrDefault(name);
            if (_all >= limits.connections || !isThisMachine && before >= limits.connectionsPerAddress)
            {
                var setting = _all >= limits.connections ? "VELMORA_CONNECTIONS" : "VELMORA_CONNECTIONS_PER_ADDRESS";
                _warnings.tell($"[Host] turned a connection away: {setting} says how many there may be");
                return false;
            }
            _all++;
            _byAddress[name] = before + 1;
            return true;
        }
    }

    private void leave(string name)
    {
        lock (_lock)
        {
            _all--;
            if (--_byAddress[name] == 0)
                _byAddress.Remove(name);
        }
    }
}
