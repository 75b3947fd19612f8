using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Birdie;

/// <summary>Tells when the birdie bounty's time is up.</summary>
public interface IBirdieBountyExpirationMonitor : IEventExpirationMonitor;
