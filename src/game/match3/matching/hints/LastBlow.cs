using Velmora.Game.Match3.Bonus.Glider;
using Velmora.Game.Match3.Bonus.Patterns;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Matching.Hints;

/// <summary>
/// Finds the bonus that wins the level when it is set off where it lies. It counts only what its blast is sure to bring, not what
/// falls or goes off after it.
/// </summary>
public static class LastBlow
{
    /// <summary>No blast reaches more.</summary>
    private const int MOST_HITS = 21;

    public static Cell? find(LevelModel model, List<Cell> bonuses)
    {
        if (bonuses.Count == 0 || model.targets is not { } targets || targets.areAllTargetsCompleted())
            return null;
        var (left, open) = (0, 0);
        foreach (var target in targets.levelTargets.Values)
            if (!target.isCompleted)
                (left, open) = (left + target.getTargetCount(), open + 1);
        if (left > MOST_HITS * open)
            return null;
        foreach (var bonus in bonuses)
            if (!bonus.hasBonusOfType(BonusTypes.RAINBOW) && wins(model, bonus, isOnlyGoal: open == 1))
                return bonus;
        return null;
    }

    private static bool wins(LevelModel model, Cell bonus, bool isOnlyGoal)
    {
        var area = PatternsOfExplosions.getExplodePatternByType(bonus)!.getExplodeAreaByPattern(bonus);
        foreach (var target in model.targets!.levelTargets.Values)
        {
            if (target.isCompleted)
                continue;
            var left = target.getTargetCount() - (area.Contains(bonus) ? 0 : countHits(bonus, target));
            foreach (var cell in area)
                left -= countHits(cell, target);
            if (left > 0 && !(left == 1 && isOnlyGoal && bonus.hasBonusOfType(BonusTypes.GLIDER) && isReachedByGlider(model, bonus, area, target)))
                return false;
        }
        return true;
    }

    private static bool isReachedByGlider(LevelModel model, Cell glider, List<Cell> area, Target target) =>
        new GliderTargetSteps(model, glider, area, []).getOffer(target) is { Count: > 0 } offer
        && offer.TrueForAll(cell => countHits(cell, target) > 0);

    /// <summary>1 when one blow on the cell counts for the goal.</summary>
    private static int countHits(Cell cell, Target target)
    {
        if (cell.isIgnoreDamage() || cell.isHidden())
            return 0;
        if (cell.getHigestModifier() is { } element && isRemoved(element, target))
            return 1;
        return !cell.isBlockByCellModifier() && cell.entity is { } piece && isCounted(piece, target) ? 1 : 0;
    }

    /// <summary>What covers several cells is struck in each of them, but counts once, so it is never taken for sure.</summary>
    private static bool isRemoved(CellModifier element, Target target)
    {
        var description = ElementTable.of(element.cellModifierType);
        return target.getCellModifierType() == element.cellModifierType && description.span == (1, 1) && !description.hasOwnDamage
            && description.hitBy.HasFlag(HitKinds.Inside)
            && (description.counted == CountedHits.Each || description.counted == CountedHits.Last && element.hp == 1);
    }

    private static bool isCounted(Entity piece, Target target)
    {
        if (piece.getHigestModifier() is { } cover)
            return target.getEntityModifierType() == cover.entityModifierType && cover.hp == 1;
        if (piece.isGem())
            return target.isGemCollect() && piece.isCurrentColor(target.getGemColor());
        if (piece.isBonus())
            return target.isBonusCollect() && (target.collectGoal == Target.CollectTypes.BONUS || target.getBonusType() == piece.bonusType
                || target.isRocketCollect() && piece.bonusType == BonusTypes.ROCKET_H);
        return piece.hp <= 1 && (target.isCookie() && piece.isCookie() || target.isBall() && piece.isBall()
            || target.isRemovableEntityTarget() && target.getEntityType() == piece.entityType);
    }
}
