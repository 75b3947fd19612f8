using Velmora.Game.Core.Haptics.Device;

namespace Velmora.Game.Core.Haptics.Effects;

/// <summary>One pulse, on Android.</summary>
public class SingleShotHapticEffect : HapticEffect
{
    [Field] private long _milliseconds;

    /// <summary>How strong, 0 to 1.</summary>
    [Field] private float _scale;

    public override void play() => AndroidHapticEffectPlayer.playOneShot(_milliseconds, _scale);

    /// <summary>Changes the effect for everything that uses it, until the game ends.</summary>
    public void SetValuesForDebug(long milliseconds, float scale)
    {
        (_milliseconds, _scale) = (milliseconds, scale);
        Log.info($"SingleShotHapticEffect SetValuesForDebug milliseconds {milliseconds}ms, scale: {scale}");
    }

    public override string ToString() => $"{_milliseconds}ms {_scale:f2}scale";
}
