namespace Velmora.Game.Core.Haptics.Device;

/// <summary>
/// Talks to the vibrator of an Android device. Where there is none, or it fails, it can do nothing; no error reaches the caller.
/// </summary>
public static class AndroidHapticEffectPlayer
{
    private const int MOST_LOGS = 10;

    private static readonly Shared<State> _state = new(static () => new State());

    public static bool hasVibrator() => _state.value.hasVibrator ??= ask(static api => api.hasVibrator(), nameof(hasVibrator));

    public static bool hasAmplitudeControl() =>
        _state.value.hasAmplitudeControl ??= ask(static api => api.hasAmplitudeControl(), nameof(hasAmplitudeControl));

    /// <summary>A motor that knows only full strength turns short pulses into a rattle, so it stays still.</summary>
    public static bool isOneShotEffectSupported() => hasVibrator() && hasAmplitudeControl();

    public static void playPredefined(VibrationEffect effect)
    {
        if (!isOneShotEffectSupported())
            return;
        try
        {
            bind()?.playPredefined(effect);
        }
        catch (Exception error)
        {
            report(nameof(playPredefined), error, $" effect {effect}");
        }
    }

    /// <summary>One pulse with a strength from 0 to 1.</summary>
    public static void playOneShot(long milliseconds, float scale)
    {
        if (isOneShotEffectSupported())
            playOneShot(milliseconds, scaleToAmplitude(scale));
    }

    /// <summary>One pulse with a strength from 0 to 255, whatever the vibrator says of itself.</summary>
    public static void playOneShot(long milliseconds, int amplitude)
    {
        try
        {
            bind()?.playOneShot(milliseconds, amplitude);
        }
        catch (Exception error)
        {
            report(nameof(playOneShot), error, $" milliseconds {milliseconds}");
        }
    }

    public static int scaleToAmplitude(float scale) => (int)(255 * Math.Clamp(scale, 0, 1));

    public static bool isEffectSupported(VibrationEffect effect) =>
        ask(api => api.isEffectSupported(effect), nameof(isEffectSupported), $" effect {effect}");

    public static bool isPrimitiveSupported(VibrationPrimitive primitive) =>
        ask(api => api.isPrimitiveSupported(primitive), nameof(isPrimitiveSupported), $" effect {primitive}");

    public static List<VibrationEffect> getSupportedEffects() => [.. Enum.GetValues<VibrationEffect>().Where(isEffectSupported)];

    public static List<VibrationPrimitive> getSupportedPrimitives() =>
        [.. Enum.GetValues<VibrationPrimitive>().Where(isPrimitiveSupported)];

    public static int getAPILevel()
    {
        try
        {
            return bind()?.getAPILevel() ?? 0;
        }
        catch (Exception error)
        {
            Log.error($"AndroidHapticEffectPlayer.getAPILevel error : {error.Message}");
            return 0;
        }
    }

    private static bool ask(Func<IAndroidHapticAPI, bool> question, string operation, string subject = "")
    {
        try
        {
            return bind() is { } api && question(api);
        }
        catch (Exception error)
        {
            report(operation, error, subject);
            return false;
        }
    }

    private static IAndroidHapticAPI? bind()
    {
        var state = _state.value;
        try
        {
            return state.api ??= HapticDevice.current.bindAndroid?.Invoke();
        }
        catch (Exception error)
        {
            if (!state.isLogSpawned)
                Log.error($"Failed to initialize AndroidHapticEffectPlayer: {error.Message}");
            state.isLogSpawned = true;
            return null;
        }
    }

    /// <summary>A broken vibrator fails at every match, and would push everything else out of the log.</summary>
    private static void report(string operation, Exception error, string subject)
    {
        if (_state.value.logsCount >= MOST_LOGS)
            return;
        _state.value.logsCount++;
        Log.error($"AndroidHapticEffectPlayer.{operation} error : {error.Message}{subject}");
    }

    private sealed class State
    {
        public IAndroidHapticAPI? api;
        public bool? hasVibrator;
        public bool? hasAmplitudeControl;
        public bool isLogSpawned;
        public int logsCount;
    }
}
