/*
 * Follows the holder, so the timer is set anew from each state; the state itself carries the
 * cooldown and is passed on as it is.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Birdie;

/// <inheritdoc cref="IBirdieBountyExpirationMonitor"/>
public sealed class BirdieBountyExpirationMonitor() : EventExpirationMonitor("EarlyBirdTimer"), IBirdieBountyExpirationMonitor
{
    public const string NAME = "earlyBirdTimer";

    [InjectFromServiceLocator] private readonly IBirdieBountyDataHolder _dataHolder = null!;

    protected override void subscribeOnDataChange() => follow(_dataHolder, static data => data);
}
