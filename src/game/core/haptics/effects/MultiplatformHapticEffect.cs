using Velmora.Game.Core.Haptics.Device;

namespace Velmora.Game.Core.Haptics.Effects;

/// <summary>One effect for each kind of phone.</summary>
public sealed class MultiplatformHapticEffect : HapticEffect
{
    [Field] private HapticEffect? _iosEffect;
    [Field] private HapticEffect? _androidEffect;

    public override void play() => (HapticDevice.current switch
    {
        { isAndroid: true } => _androidEffect,
        { isIos: true } => _iosEffect,
        _ => null,
    })?.play();
}
