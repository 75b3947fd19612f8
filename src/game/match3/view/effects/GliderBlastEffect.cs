/*
 * Builds the burst at a glider's target and hands it over initialized but not started, so the
 * caller still has to play it.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>A glider hits its target.</summary>
public static class GliderBlastEffect
{
    /// <summary>The effect, ready to be played.</summary>
    public static GameFieldEffect create(EffectCreationHelper creator, Cell cell)
    {
        var effect = creator.create<GameFieldEffect>();
        effect.type = GameFieldEffect.Types.BLAST;
        // Name and type make up "glider_blast_effect", which `initialize` looks up, so both must
        // be set before it.
        effect.name = nameof(BonusTypes.GLIDER);
        effect.cellForEffect = cell;
        effect.globalEffectLifetime = AnimationParameters.BLAST_EFFECT_LIFETIME;
        effect.initialize();
        return effect;
    }
}
