namespace Velmora.Game.Core.Haptics;

/// <summary>Makes the device vibrate, unless the player switched that off.</summary>
public interface IHapticEffectPlayer
{
    void play(HapticEffect? effect);

    /// <param name="enabled">Whether vibration is off.</param>
    void setMute(bool enabled);

    bool isMuted();

    bool areHapticsSupported();
}
