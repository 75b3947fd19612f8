using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Seahorse;

/// <summary>Tells when the time of the races is up.</summary>
public interface ISeahorseExpirationMonitor : IEventExpirationMonitor;
