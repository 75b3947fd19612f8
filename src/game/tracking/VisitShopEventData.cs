namespace Velmora.Game.Tracking;

/// <summary>In which scene the shop was open, and for how many seconds.</summary>
public readonly record struct VisitShopEventData(string scene, int duration);
