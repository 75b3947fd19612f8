using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Stars;

/// <summary>Tells when the time of the stars event is up.</summary>
public interface IStarsEventExpirationMonitor : IEventExpirationMonitor;
