using Velmora.Game.Core.Haptics.Device;

namespace Velmora.Game.Core.Haptics.Effects;

/// <summary>A burst on iOS, whose first knocks differ from the rest.</summary>
public sealed class IosRapidFireHapticEffect : RapidFireBaseHapticEffect
{
    [Field] private int _repeatTimesFirst = 1;
    [Field] private ImpactFeedbackStyle _feedbackStyleFirst;
    [Field] private ImpactFeedbackStyle _feedbackStyle;

    protected override void playEffect(int index) =>
        HapticDevice.current.ios?.playImpact(index < _repeatTimesFirst ? _feedbackStyleFirst : _feedbackStyle);
}
