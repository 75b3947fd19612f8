/*
 * Passes each state of the holder to the base class's timer.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Kitty;

/// <inheritdoc cref="IKittyRiseExpirationMonitor"/>
public sealed class KittyRiseExpirationMonitor() : EventExpirationMonitor("KittyRiseTimer"), IKittyRiseExpirationMonitor
{
    public const string NAME = "kittyRiseTimer";

    [InjectFromServiceLocator] private readonly IKittyRiseDataHolder _dataHolder = null!;

    protected override void subscribeOnDataChange()
    {
        _dataHolder.onDataChanged += onDataChanged;
        // Subscribing raises nothing, so the state already held is passed by hand; otherwise the
        // monitor would wait for the next setData.
        onDataChanged(_dataHolder.getData());
    }
}
