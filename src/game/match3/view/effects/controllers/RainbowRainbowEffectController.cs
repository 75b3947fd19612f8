using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects.Controllers;

/// <summary>Shows two rainbows that go off together, and shakes the field with them.</summary>
public sealed class RainbowRainbowEffectController(EffectCreationHelper effects) : BaseBonusEffectController(effects)
{
    /// <summary>Of the time of the shake, until the pair has gone off.</summary>
    private const float completionCoef = 1.5f;

    private readonly ShakeEffect _shakeEffect = new();

    public override void activate(Cell cellWithBonusToActivate, List<Cell> targetCells, Action? onComplete)
    {
        explode(cellWithBonusToActivate);
        _shakeEffect.apply(cellWithBonusToActivate, targetCells, ShakeTypes.RR, false);
        if (onComplete != null)
            Tween.sequence().on(effects).appendDelay(AnimationParameters.Instance.RR_SHAKING_TWEEN_TIME * completionCoef)
                .onComplete(onComplete);
    }

    /// <summary>Without the shake.</summary>
    public void explode(Cell rainbowCell) => effects.createEffectByType(rainbowCell)?.applyEffect();
}
