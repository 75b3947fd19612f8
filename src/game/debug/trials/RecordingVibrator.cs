/*
 * Implements both the Android and the iOS motor and adds each play call to played as text, in the
 * order they come. asAndroid or asIos must be called to put it in place as HapticDevice.current;
 * that is shared by the whole game, so the last call wins.
 */
using Velmora.Game.Core.Haptics.Device;

namespace Velmora.Game.Debug.Trials;

/// <summary>Stands in for the motor of a phone, and writes down what it is told.</summary>
public sealed class RecordingVibrator : IAndroidHapticAPI, IIosHapticAPI
{
    public List<string> played { get; } = [];

    public bool variesStrength { get; init; } = true;

    /// <summary>Whether playing fails.</summary>
    public bool isBroken { get; init; }

    /// <summary>Makes the running game's device an Android phone with this motor.</summary>
    public RecordingVibrator asAndroid()
    {
        HapticDevice.current = new HapticDevice { bindAndroid = () => this };
        return this;
    }

    public RecordingVibrator asIos()
    {
        HapticDevice.current = new HapticDevice { ios = this };
        return this;
    }

    public bool hasVibrator() => true;

    public bool hasAmplitudeControl() => variesStrength;

    /// <summary>
    /// One effect is refused here and one primitive below, so callers that ask first also meet the
    /// unsupported case.
    /// </summary>
    public bool isEffectSupported(VibrationEffect effect) => effect != VibrationEffect.EFFECT_TICK;

    public bool isPrimitiveSupported(VibrationPrimitive primitive) => primitive != VibrationPrimitive.PRIMITIVE_SPIN;

    public int getAPILevel() => 34;

    public void playPredefined(VibrationEffect effect) => note($"{effect}");

    public void playOneShot(long milliseconds, int amplitude) => note($"{milliseconds} ms at {amplitude}");

    public void playImpact(ImpactFeedbackStyle style) => note($"{style}");

    public void playNotification(NotificationFeedbackStyle style) => note($"{style}");

    /// <summary>
    /// When broken, the exception is thrown before Add runs, so a failed play leaves no entry.
    /// </summary>
    private void note(string what) => played.Add(isBroken ? throw new InvalidOperationException("The motor is stuck") : what);
}
