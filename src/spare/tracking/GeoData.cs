namespace Velmora.Spare.Tracking;

/// <summary>The answer of a service that finds the country of an address. The game asks none.</summary>
public sealed class GeoData
{
    public string? alpha2;
}
