/*
 * Gives the base monitor the race's data holder to follow and a conversion that passes on only the
 * cooldown; SeahorseDataUpdater asks the server again when onExpired is raised.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Timers;
using Velmora.Game.Events.Seahorse.Data;

namespace Velmora.Game.Events.Seahorse;

/// <inheritdoc cref="ISeahorseExpirationMonitor"/>
public sealed class SeahorseExpirationMonitor() : EventExpirationMonitor(NAME), ISeahorseExpirationMonitor
{
    public const string NAME = "seahorseTimer";

    [InjectFromServiceLocator] private readonly ISeahorseDataHolder _dataHolder = null!;

    protected override void subscribeOnDataChange() => follow(_dataHolder, SeahorseDataExtentions.asExpirationData);
}
