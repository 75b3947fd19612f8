using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Rush;

/// <summary>Tells when the race's time is up.</summary>
public interface IStarRushExpirationMonitor : IEventExpirationMonitor;
