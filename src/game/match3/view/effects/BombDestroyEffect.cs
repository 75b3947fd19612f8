using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>A bomb swells and flashes up within half a second. Its wave and its smoke stay longer, as an effect of their own.</summary>
public class BombDestroyEffect : GameFieldEffect
{
    /// <summary>Whether two bombs go off as one.</summary>
    public bool isDouble { get; set; }

    public override void initialize(Transform? parent = null)
    {
        type = Types.DESTROY;
        ignoreChangeAnimatorState = true;
        effectCallbackTime = AnimationParameters.SIMPLE_EFFECT_CALLBACK_DELAY;
        showTemplate(isDouble ? EffectNames.DOUBLE_BOMB_DESTROY_NAME : EffectNames.BOMB_DESTROY_NAME);

        var blast = creator.create<GameFieldEffect>();
        blast.type = Types.BLAST;
        blast.name = nameof(BonusTypes.BOMB);
        blast.modifier = isDouble ? nameof(BonusTypes.BOMB) : "";
        blast.cellForEffect = cellForEffect;
        blast.globalEffectLifetime = AnimationParameters.BOMB_DESTROY_EFFECT_LIFETIME;
        blast.initialize(parent);
        addAdditionalEffect(blast);
    }

    protected override void onRecycled() => isDouble = false;
}
