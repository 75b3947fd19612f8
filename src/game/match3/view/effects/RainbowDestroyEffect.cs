using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>
/// A rainbow gathers its strength and sends out its beams as additional effects. Its burst comes with the blow of the rules.
/// </summary>
public sealed class RainbowDestroyEffect : GameFieldEffect
{
    private const float CALLBACK_TIME = 1.75f;

    public override void initialize(Transform? parent = null)
    {
        delayForAdditionalEffects = AnimationParameters.RAINBOW_BEAM_STARTING_DELAY;
        effectCallbackTime = CALLBACK_TIME;
        globalEffectLifetime = AnimationParameters.RAINBOW_DESTROY_EFFECT_LIFETIME;
        base.initialize(parent);
    }

    public override void applyEffect()
    {
        if (cellForEffect?.entity?.viewComponent is EntityView ball)
        {
            ball.whirl(delayForAdditionalEffects + effectCallbackTime);
            // A dozen beams would hide it.
            ball.sortingOrder = AnimationParameters.RAINBOW_EFFECT_BEAM_SO + 1;
        }
        base.applyEffect();
    }
}
