/*
 * Copies one device's haptic record into an event. The base class hands the record to fill, which
 * takes the flags and API level over and copies both lists, so that later changes to the record's
 * lists don't reach the event.
 */
using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Events;

/// <summary>Tells in which ways the device can vibrate.</summary>
public sealed class HapticSupportEvent(int sessionId) : FilledEvent<HapticSupportData>(TrackingEventType.HAPTIC_SUPPORT, sessionId)
{
    public bool hasVibrator, hasAmplitudeControl;
    public List<string> supportedEffects = [], supportedPrimitives = [];
    public int apiLevel;

    protected override void fill(HapticSupportData data)
    {
        (hasVibrator, hasAmplitudeControl, apiLevel) = (data.hasVibrator, data.hasAmplitudeControl, data.apiLevel);
        (supportedEffects, supportedPrimitives) = ([.. data.supportedEffects], [.. data.supportedPrimitives]);
    }
}
