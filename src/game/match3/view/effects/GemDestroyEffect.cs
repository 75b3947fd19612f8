using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>A plain piece or a tulip bursts, in its colour and where it is just now.</summary>
public sealed class GemDestroyEffect : GameFieldEffect
{
    public override void initialize(Transform? parent = null)
    {
        isEntityRelatedEffect = true;
        globalEffectLifetime = AnimationParameters.GEM_DESTROY_EFFECT_LIFETIME;
        color = cellForEffect?.entity?.gemColor ?? GemColors.NONE;
        base.initialize(parent);
    }
}
