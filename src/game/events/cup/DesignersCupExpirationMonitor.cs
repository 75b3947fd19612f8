/*
 * Ties the shared expiration timer to the cup: the base gets the timer's name, and follow links it
 * to the data holder, with asExpirationData turning cup data into what the timer reads.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Cup;

/// <inheritdoc cref="IDesignersCupExpirationMonitor"/>
public sealed class DesignersCupExpirationMonitor() : EventExpirationMonitor(NAME), IDesignersCupExpirationMonitor
{
    public const string NAME = "designersCupTimer";

    [InjectFromServiceLocator] private readonly IDesignersCupDataHolder _dataHolder = null!;

    protected override void subscribeOnDataChange() => follow(_dataHolder, DesignersCupDataExtentions.asExpirationData);
}
