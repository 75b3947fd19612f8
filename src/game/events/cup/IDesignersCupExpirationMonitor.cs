using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Cup;

/// <summary>Tells when the cup's time is up.</summary>
public interface IDesignersCupExpirationMonitor : IEventExpirationMonitor;
