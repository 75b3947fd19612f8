/*
 * Follows the star rush's data holder and turns its data into an expiry through asExpirationData,
 * so the timer rests on the cooldown alone.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Rush;

/// <inheritdoc cref="IStarRushExpirationMonitor"/>
public sealed class StarRushExpirationMonitor() : EventExpirationMonitor(NAME), IStarRushExpirationMonitor
{
    public const string NAME = "starRushTimer";

    [InjectFromServiceLocator] private readonly IStarRushDataHolder _dataHolder = null!;

    protected override void subscribeOnDataChange() => follow(_dataHolder, StarRushExtentions.asExpirationData);
}
