using Velmora.Game.Core.Haptics.Device;

namespace Velmora.Game.Core.Haptics.Effects;

/// <summary>One knock, on iOS.</summary>
public sealed class IosSimpleHapticEffect : HapticEffect
{
    [Field] private ImpactFeedbackStyle _feedbackStyle;

    public override void play() => HapticDevice.current.ios?.playImpact(_feedbackStyle);
}
