using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>A glider sets off, or those of a pair do.</summary>
public static class GliderDestroyEffect
{
    /// <summary>The effect, ready to be played. The piece may have left the cell already.</summary>
    public static GameFieldEffect create(EffectCreationHelper creator, Cell cell, DoubleBonusTypes pair)
    {
        var effect = creator.create<JetDestroyEffect>();
        effect.type = GameFieldEffect.Types.DESTROY;
        effect.name = pair == DoubleBonusTypes.JET_JET ? "GLIDER_GLIDER" : nameof(BonusTypes.GLIDER);
        effect.cellForEffect = cell;
        effect.ignoreChangeAnimatorState = true;
        effect.initialize();
        return effect;
    }
}
