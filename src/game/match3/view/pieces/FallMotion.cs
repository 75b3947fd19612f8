using System.Numerics;
using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Match3.View.Pieces;

/// <summary>How a piece falls and comes to rest. Each motion goes on from where the last has left it, and belongs to its transform.</summary>
public static class FallMotion
{
    /// <summary>A piece that starts from rest gathers speed.</summary>
    public static Tween move(Transform piece, Vector3 to, float seconds, bool isFirstFallStep) =>
        takeOver(piece.tweenLocalPosition(to, seconds).ease(isFirstFallStep ? Ease.InSine : AnimationParameters.FALLING_EASE));

    /// <summary>It dips and goes flat, springs back, and does so once more, weaker.</summary>
    public static void land(Transform piece, Vector3 place, Vector3 dip)
    {
        var values = AnimationParameters.Instance;
        var bounce = Tween.sequence().on(piece);
        stage(place + dip, values.TARGET_SCALE_FIRST_SHAKE, values.SHAKING_TIME, values.SHAKING_EASE);
        stage(place, Vector3.One, values.NORMALIZE_TIME, values.NORMALIZE_EASE);
        stage(place + dip * values.SECOND_WAVE_SHAKING_COEF, values.TARGET_SCALE_SECOND_SHAKE, values.SECOND_WAVE_NORMALIZE_TIME, values.SHAKING_EASE);
        stage(place, Vector3.One, values.SECOND_WAVE_NORMALIZE_TIME, values.NORMALIZE_EASE);
        takeOver(bounce);

        void stage(Vector3 position, Vector3 scale, float seconds, Ease ease) =>
            bounce.append(piece.tweenLocalPosition(position, seconds).ease(ease)).join(piece.tweenScale(scale, seconds).ease(ease));
    }

    /// <summary>A new tween rests in its first frame. A falling piece gets one in every step of the turn loop, and would judder.</summary>
    private static Tween takeOver(Tween tween)
    {
        tween.jumpTo(World.current.clock.deltaTime);
        return tween;
    }
}
