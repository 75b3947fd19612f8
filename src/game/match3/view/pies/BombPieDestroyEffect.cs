using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.View.Effects;

namespace Velmora.Game.Match3.View.Pies;

/// <summary>A pie with a fuse goes off. Its template holds all of it, smoke and crumbs too, and so stays longer than a bomb's.</summary>
public sealed class BombPieDestroyEffect : BombDestroyEffect
{
    public override void initialize(Transform? parent = null)
    {
        type = Types.DESTROY;
        ignoreChangeAnimatorState = true;
        effectCallbackTime = AnimationParameters.BOMB_PIE_DESTROY_EFFECT_LIFETIME;
        showTemplate(EffectNames.BOMB_PIE_DESTROY_NAME);
    }
}
