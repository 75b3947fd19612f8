/*
 * Collects what a device's haptic API says about itself into a record for HapticSupportEvent.
 */
using Velmora.Game.Core.Haptics.Device;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Tracking.State;

/// <summary>In which ways a device can vibrate.</summary>
public sealed class HapticSupportData : ITrackingData
{
    public bool hasVibrator;
    public bool hasAmplitudeControl;
    [OmitNull] public List<string> supportedEffects = [];
    [OmitNull] public List<string> supportedPrimitives = [];
    public int apiLevel;

    /// <summary>
    /// Puts the question to the device for each effect and primitive that the enums know, and keeps
    /// the supported ones by name. Renaming an enum member therefore changes what is reported; a
    /// device that supports none gives empty lists.
    /// </summary>
    public static HapticSupportData of(IAndroidHapticAPI device) => new()
    {
        hasVibrator = device.hasVibrator(),
        hasAmplitudeControl = device.hasAmplitudeControl(),
        supportedEffects =
            [.. Enum.GetValues<VibrationEffect>().Where(device.isEffectSupported).Select(static effect => effect.ToString())],
        supportedPrimitives =
            [.. Enum.GetValues<VibrationPrimitive>().Where(device.isPrimitiveSupported).Select(static primitive => primitive.ToString())],
        apiLevel = device.getAPILevel(),
    };
}
