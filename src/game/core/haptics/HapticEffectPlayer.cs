using Velmora.Game.Core.Haptics.Device;

namespace Velmora.Game.Core.Haptics;

/// <inheritdoc cref="IHapticEffectPlayer"/>
public sealed class HapticEffectPlayer : IHapticEffectPlayer
{
    public const string HAPTICS_MUTE_KEY = "HAPTICS_MUTE";

    private bool _isMuted = World.current.settings.getInt(HAPTICS_MUTE_KEY) == 1;

    public void play(HapticEffect? effect)
    {
        if (effect != null && areHapticsSupported() && !_isMuted)
            effect.play();
    }

    public void setMute(bool enabled)
    {
        _isMuted = enabled;
        World.current.settings.setInt(HAPTICS_MUTE_KEY, enabled ? 1 : 0);
    }

    public bool isMuted() => _isMuted;

    public bool areHapticsSupported() => HapticDevice.current.isIos || AndroidHapticEffectPlayer.isOneShotEffectSupported();
}
