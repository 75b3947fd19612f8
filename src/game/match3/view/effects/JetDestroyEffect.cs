using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>The gust that a glider leaves in its cell.</summary>
public sealed class JetDestroyEffect : GameFieldEffect
{
    public override void initialize(Transform? parent = null)
    {
        globalEffectLifetime = AnimationParameters.JET_DESTROY_EFFECT_LIFETIME;
        base.initialize(parent);
    }
}
