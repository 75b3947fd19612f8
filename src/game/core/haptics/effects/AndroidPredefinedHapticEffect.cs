using Velmora.Game.Core.Haptics.Device;

namespace Velmora.Game.Core.Haptics.Effects;

/// <summary>One of the vibrations that Android brings along.</summary>
public sealed class AndroidPredefinedHapticEffect : HapticEffect
{
    [Field] private VibrationEffect _effect = VibrationEffect.EFFECT_CLICK;

    public override void play() => AndroidHapticEffectPlayer.playPredefined(_effect);
}
