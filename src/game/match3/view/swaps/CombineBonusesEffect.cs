using Velmora.Engine;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Swaps;

/// <summary>One bonus flies onto another and swallows it, or is swallowed.</summary>
public sealed class CombineBonusesEffect
{
    private const float MAX_SCALE = 1.9f;
    private const float MIN_SCALE = 0.3f;
    private const float HALF_TIME = AnimationParameters.SWITCH_ANIM_TIME / 2;

    public void show(Cell startCell, Cell destinationCell)
    {
        if (SwitchView.viewOf(startCell) is not { } moving || SwitchView.viewOf(destinationCell) is not { } standing)
            return;
        SoundManager.play(UISoundKeys.SELECT);
        moving.rest();
        standing.rest();
        var isMovingOnTop = checkIncreaseOrderRules(startCell.entity!.bonusType, destinationCell.entity!.bonusType);
        (isMovingOnTop ? moving : standing).sortingOrder = FieldOrder.PIECE + FieldOrder.RAISED;
        moving.transform.tweenLocalPath(SwitchView.buildHalfEntityPath(startCell, destinationCell), 2 * HALF_TIME, PathKind.Curved).ease(Ease.InOutCubic);
        (isMovingOnTop ? standing : moving).transform.tweenScale(MIN_SCALE, HALF_TIME);
        if (!isMovingOnTop)
            return;
        moving.transform.tweenScale(MAX_SCALE, HALF_TIME);
        moving.transform.tweenScale(1, HALF_TIME).delay(HALF_TIME);
    }

    /// <summary>Whether the moving bonus passes over the standing one.</summary>
    public static bool checkIncreaseOrderRules(BonusTypes moving, BonusTypes standing) => (moving, standing) switch
    {
        (_, BonusTypes.RAINBOW) => false,
        (BonusTypes.RAINBOW, _) => true,
        (not BonusTypes.GLIDER, BonusTypes.GLIDER) => false,
        (BonusTypes.GLIDER, _) => true,
        (BonusTypes.BOMB, BonusTypes.ROCKET_V or BonusTypes.ROCKET_H) => false,
        _ => true,
    };
}
