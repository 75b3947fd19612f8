/*
 * Connects the shared expiration monitor to the stars data holder, passing asExpirationData as the
 * conversion, so that the base class works with a reply's clamped cooldown and not with
 * StarsEventData itself.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Timers;
using Velmora.Game.Events.Stars.Data;

namespace Velmora.Game.Events.Stars;

/// <inheritdoc cref="IStarsEventExpirationMonitor"/>
public sealed class StarsEventExpirationMonitor() : EventExpirationMonitor("StarsEventTimer"), IStarsEventExpirationMonitor
{
    public const string NAME = "starsEventTimer";

    [InjectFromServiceLocator] private readonly IStarsEventDataHolder _dataHolder = null!;

    protected override void subscribeOnDataChange() => follow(_dataHolder, StarsEventDataExtentions.asExpirationData);
}
