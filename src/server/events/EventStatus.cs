namespace Velmora.Server.Events;

/// <summary>How an available event stands for a player.</summary>
/// <param name="timeToNextEvent">Seconds until it can be played again; null for the start of the next round, once it is completed.</param>
public sealed record EventStatus(bool activated, bool joined, bool completed, int? timeToNextEvent = null);
