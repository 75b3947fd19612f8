namespace Velmora.Game.Core.Haptics.Device;

/// <summary>The ready-made vibrations of Android, by its own numbers.</summary>
public enum VibrationEffect
{
    EFFECT_CLICK = 0,
    EFFECT_DOUBLE_CLICK = 1,
    EFFECT_TICK = 2,
    EFFECT_HEAVY_CLICK = 5,
}
