namespace Velmora.Game.Core.Haptics.Device;

/// <summary>The vibrator of an Android device. Any call may fail; the game asks through <see cref="AndroidHapticEffectPlayer"/>.</summary>
public interface IAndroidHapticAPI
{
    bool hasVibrator();

    /// <summary>Whether it can vary its strength.</summary>
    bool hasAmplitudeControl();

    void playPredefined(VibrationEffect effect);

    /// <param name="milliseconds">How long.</param>
    /// <param name="amplitude">How strong, 0 to 255.</param>
    void playOneShot(long milliseconds, int amplitude);

    bool isEffectSupported(VibrationEffect effect);

    bool isPrimitiveSupported(VibrationPrimitive primitive);

    int getAPILevel();
}
