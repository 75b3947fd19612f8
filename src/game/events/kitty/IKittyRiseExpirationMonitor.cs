using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Kitty;

/// <summary>Tells when the climb's time is up.</summary>
public interface IKittyRiseExpirationMonitor : IEventExpirationMonitor;
