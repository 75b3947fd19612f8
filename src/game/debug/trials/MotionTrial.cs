using System.Numerics;
using Velmora.Game.Core.Ui;

namespace Velmora.Game.Debug.Trials;

/// <summary>Lets a button start the motions that otherwise only code starts.</summary>
public sealed class MotionTrial : Component
{
    [Field] private BaseUITween? _preset;

    public void playPreset() => _preset?.playTween(transform, null, 0.4f);

    public void giveWay() => TapResponseAnimation.play(transform);

    /// <summary>Over an arc to the other side of the parent.</summary>
    public void jump()
    {
        var from = transform.anchoredPosition;
        var (to, up) = (new Vector2(from.X < 0 ? 100 : -100, 0), new Vector2(0, 110));
        get<UICurveAnimationComponent>()?.startMoving(to, from + up, to + up, 0.8f, false, Ease.InOutSine);
    }
}
