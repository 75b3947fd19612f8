using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Swaps;

/// <summary>One bonus flies onto another and swallows it, or is swallowed.</summary>
public sealed class CombineBonusesEffect : BaseSwitchEffect
{
    private const float MAX_SCALE = 1.9f;
    private const float MIN_SCALE = 0.3f;
    private const float HALF_TIME = SWITCH_ANIM_TIME / 2;

    public override void show(Cell? startCell, Cell? destinationCell, Action? onComplete)
    {
        if (startCell == null || destinationCell == null || SwitchView.viewOf(startCell) is not { } moving
            || SwitchView.viewOf(destinationCell) is not { } standing)
        {
            onComplete?.Invoke();
            return;
        }
        var (movingType, standingType) = (startCell.entity!.bonusType, destinationCell.entity!.bonusType);
        var (above, below) = checkIncreaseOrderRules(movingType, standingType) ? (moving, standing) : (standing, moving);
        var isRestored = needRestoreSortOredererAfterSwitch(movingType, standingType);
        standing.rest();
        startMoveTween(moving, startCell, destinationCell, isRestored ? above : null, onComplete);
        if (!isRestored)
            above.sortingOrder += FieldOrder.RAISED;
        below.transform.tweenScale(MIN_SCALE, HALF_TIME);
        if (above == moving)
            moving.transform.tweenScale(MAX_SCALE, HALF_TIME);
        // Also from below: it is the moving piece that goes on as the pair when the other one vanishes.
        moving.transform.tweenScale(1, HALF_TIME).delay(HALF_TIME).ease(above == moving ? Ease.OutQuad : Ease.InCubic);
    }

    /// <summary>Only two bombs lie level again; of any other pair the upper one stays above until it goes off.</summary>
    public static bool needRestoreSortOredererAfterSwitch(BonusTypes start, BonusTypes destination) =>
        start == BonusTypes.BOMB && destination == BonusTypes.BOMB;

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
