namespace Velmora.Game.Net.Screens;

/// <summary>The addresses of the back end as they stand in the settings file. A local build uses those of development.</summary>
public sealed class ServerAddresses
{
    public Endpoints DEV = new();
    public Endpoints STAGE = new();
    public Endpoints LIVE = new();
    public string CDN = "";

    /// <summary>Public services that answer with the address from which they are asked.</summary>
    public List<string> IP_SERVICES = [];

    /// <summary>The pages that a new player is asked to read; the welcome names none that has no address.</summary>
    public string TERMS_URL = "";
    public string PRIVACY_URL = "";

    /// <summary>The support's web page; without one no button leads there.</summary>
    public string SUPPORT_URL = "";

    /// <summary>The service that knows which advertisement brought a player.</summary>
    public string ATTRIBUTION_URL = "";

    /// <summary>The page from which players get a newer build; without one, the demand for an update has no button.</summary>
    public string MARKET_URL = "";

    public sealed class Endpoints
    {
        public string API = "";
        public string SOCKET_API = "";
        public string SOCKET_TRACKING_API = "";
        public string TRACKING_SERVER = "";
    }
}
