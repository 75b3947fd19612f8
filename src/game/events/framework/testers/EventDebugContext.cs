using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Framework.Testers;

/// <summary>
/// The testers' screen of an event that has none of its own. Its icon runs "open" in the context that bears the event's name.
/// </summary>
public sealed class EventDebugContext(EventProfile profile)
    : BaseEventDebugContext(profile.name + "Debug", profile.feature, profile.type, profile.name + ".open")
{
    protected override int cooldown => (liveEvent.expirationMonitor as EventExpirationMonitor)?.remainingSeconds ?? 0;

    protected override int level => 0;

    protected override string describe() => liveEvent.isInPlay ? "ACTIVE" : "Not available, need to join first";
}
