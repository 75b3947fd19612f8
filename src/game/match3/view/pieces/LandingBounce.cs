using System.Numerics;

namespace Velmora.Game.Match3.View.Pieces;

/// <summary>How a fallen piece comes to rest: it dips and goes flat, springs back, and does so once more, weaker.</summary>
public static class LandingBounce
{
    /// <summary>Goes on from where the fall has left the piece. The motion belongs to its transform.</summary>
    public static void play(Transform piece, Vector3 place, Vector3 dip)
    {
        var values = AnimationParameters.Instance;
        var bounce = Tween.sequence().on(piece);
        stage(place + dip, values.TARGET_SCALE_FIRST_SHAKE, values.SHAKING_TIME, values.SHAKING_EASE);
        stage(place, Vector3.One, values.NORMALIZE_TIME, values.NORMALIZE_EASE);
        stage(place + dip * values.SECOND_WAVE_SHAKING_COEF, values.TARGET_SCALE_SECOND_SHAKE, values.SECOND_WAVE_NORMALIZE_TIME, values.SHAKING_EASE);
        stage(place, Vector3.One, values.SECOND_WAVE_NORMALIZE_TIME, values.NORMALIZE_EASE);

        void stage(Vector3 position, Vector3 scale, float seconds, Ease ease) =>
            bounce.append(piece.tweenLocalPosition(position, seconds).ease(ease)).join(piece.tweenScale(scale, seconds).ease(ease));
    }
}
