using Velmora.Game.Core.Constants;
using Environment = Velmora.Game.Core.Constants.Environment;

namespace Velmora.Game.Net.Screens;

/// <summary>The addresses of the game's own back end. They are settings of the running game; an empty one is not in use.</summary>
public static class EnvironmentLinks
{
    private static readonly Shared<ServerAddresses> _addresses = new(() => new ServerAddresses());

    /// <summary>All addresses, for every environment.</summary>
    public static ServerAddresses addresses
    {
        get => _addresses.value;
        set => _addresses.value = value;
    }

    /// <summary>Where commands go over HTTP.</summary>
    public static string API => current.API;

    /// <summary>Where the game socket connects to. Without one the game plays on its own local server.</summary>
    public static string SOCKET_API => current.SOCKET_API;

    public static string SOCKET_TRACKING_API => current.SOCKET_TRACKING_API;

    public static string TRACKING_SERVER => current.TRACKING_SERVER;

    /// <summary>The content delivery network: a web address, or a folder on this machine.</summary>
    public static string CDN
    {
        // Our own server delivers the rooms too.
        get => addresses.CDN.Length > 0 ? addresses.CDN : API.TrimEnd('/');
        set => addresses.CDN = value;
    }

    /// <summary>The game's page in the store.</summary>
    public static string MARKET_URL => addresses.MARKET_URL;

    private static ServerAddresses.Endpoints current => ApplicationConstants.ENV switch
    {
        Environment.LIVE => addresses.LIVE,
        Environment.STAGE => addresses.STAGE,
        _ => addresses.DEV,
    };
}
