namespace Velmora.Game.Tracking;

/// <summary>What analytics are told of a visit to the shop.</summary>
public readonly record struct VisitShopEventData(string scene, int duration) : ITrackingData;
