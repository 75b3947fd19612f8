namespace Velmora.Game.Tracking;

/// <summary>A record from which events are filled.</summary>
public interface ITrackingData;
