namespace Velmora.Game.Tracking;

/// <summary>What analytics are told of a loading step.</summary>
public readonly record struct LoadingStepEventData(string step, string details, string scene) : ITrackingData;
