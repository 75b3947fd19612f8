using System.Net.NetworkInformation;

namespace Velmora.Game.Net.Screens;

/// <summary>Whether the game's server could be reached from here.</summary>
public static class Reachability
{
    /// <summary>A server on this machine needs no network.</summary>
    public static bool isServerReachable() =>
        !Uri.TryCreate(EnvironmentLinks.SOCKET_API, UriKind.Absolute, out var address) || address.IsLoopback
        || NetworkInterface.GetIsNetworkAvailable();
}
