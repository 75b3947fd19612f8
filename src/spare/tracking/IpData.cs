namespace Velmora.Spare.Tracking;

/// <summary>The answer of a service that tells an address in JSON. The game asks none.</summary>
public sealed class IpData
{
    public string? ip;
}
