using Velmora.Game.Core.Haptics.Device;
using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Triggers;

/// <summary>A device that may vibrate is due to tell in which ways.</summary>
public sealed class HapticSupportTriggerPoint : TrackingEventTriggerPoint
{
    public void onTrackingInitialized()
    {
        if (HapticDevice.current.bindAndroid is { } bind)
            fireOnce("HapticSupportTriggerPointKey", HapticSupportData.of(bind()));
    }
}
