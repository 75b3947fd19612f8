using Velmora.Game.Core.Haptics.Device;

namespace Velmora.Game.Core.Haptics.Effects;

/// <summary>A burst on Android, whose first pulses differ from the rest.</summary>
public sealed class AndroidRapidFireHapticEffect : RapidFireBaseHapticEffect
{
    [Field] private int _repeatTimesFirst = 1;
    [Field] private long _millisecondsFirst = 8;
    [Field] private float _scaleFirst = 0.3f;
    [Field] private long _milliseconds = 6;
    [Field] private float _scale = 0.3f;

    protected override void playEffect(int index)
    {
        if (index < _repeatTimesFirst)
            AndroidHapticEffectPlayer.playOneShot(_millisecondsFirst, _scaleFirst);
        else
            AndroidHapticEffectPlayer.playOneShot(_milliseconds, _scale);
    }
}
