namespace Velmora.Server.Analytics;

/// <summary>Takes events over HTTP, such as a report to the support.</summary>
public sealed class UploadEvents : SendTrackingEvents;
