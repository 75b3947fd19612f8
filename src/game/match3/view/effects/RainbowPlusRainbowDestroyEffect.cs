/*
 * Shows the joint blast of two rainbows: initialize sets the callback time and lifetime, then
 * applyEffect shows the template, whirls the piece in the cell for the behaviour's EFFECT_TIME and
 * hands over to the base. A cell without a piece still gets the template.
 */
using Velmora.Game.Match3.Bonus.Behaviours;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>Two rainbows whirl together, and rings of all colours run over the field.</summary>
public sealed class RainbowPlusRainbowDestroyEffect : GameFieldEffect
{
    public override void initialize(Transform? parent = null)
    {
        effectCallbackTime = AnimationParameters.RAINBOW_RAINBOW_CALLBACK_EFFECT_LIFETIME;
        globalEffectLifetime = AnimationParameters.RAINBOW_RAINBOW_DESTROY_EFFECT_LIFETIME;
    }

    public override void applyEffect()
    {
        showTemplate(EffectNames.RAINBOW_RAINBOW_DESTROY_NAME);
        (cellForEffect?.entity?.viewComponent as EntityView)?.whirl(RainbowRainbowBehaviour.EFFECT_TIME);
        base.applyEffect();
    }
}
