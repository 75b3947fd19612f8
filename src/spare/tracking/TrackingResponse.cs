namespace Velmora.Spare.Tracking;

/// <summary>The answer to a <see cref="TrackingRequest"/>.</summary>
public sealed class TrackingResponse
{
    /// <summary>"success" when the events were accepted.</summary>
    public string status = "none";

    public bool unknownDevice;
}
