namespace Velmora.Game.Tracking.State;

/// <summary>The answer of a service that tells an address in JSON.</summary>
public sealed class IpData
{
    public string? ip;
}
