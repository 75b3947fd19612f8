using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Level;

/// <summary>Counts in a level description how much there is to remove, before the field exists.</summary>
public static class FieldTargetCounter
{
    /// <summary>The goals of a level as they stand when it begins.</summary>
    public static IEnumerable<Target> findTargets(LevelVO level)
    {
        var targets = new LevelTargets();
        targets.initialize(level);
        foreach (var target in targets.levelTargets.Values)
        {
            if (target.isRemovable())
                target.countOnStart = target.limitCount = count(level, target);
            yield return target;
        }
    }

    private static int count(LevelVO level, Target target)
    {
        var cells = (level.gameField ?? []).Where(static cell => cell != null).Select(static cell => cell!);
        return target.isCarpet()
            ? cells.Count(static cell => !cell.hasCellModifier(CellModifierTypes.CARPET))
            : cells.Sum(cell => countIn(cell, target));
    }

    private static int countIn(LevelCell cell, Target target)
    {
        if (target.isCellModifier())
            return find(cell.modifiers, (int)target.getCellModifierType()) is { } element ? countElement(element) : 0;
        if (target.isEntityModifier())
            return find(cell.entity?.modifiers, (int)target.getEntityModifierType()) != null ? 1 : 0;
        return target.isRemovableEntityTarget() && cell.entity?.type == (int)target.getEntityType() ? 1 : 0;
    }

    /// <summary>What counts with its last hit but one has nothing left to give when one hit point is left.</summary>
    private static int countElement(Modifier element) => ElementTable.of(element.cellModifierType).counted switch
    {
        CountedHits.Each => element.hp,
        CountedHits.LastButOne => element.hp > 1 ? 1 : 0,
        _ => 1,
    };

    private static Modifier? find(Modifier[]? modifiers, int type) => modifiers?.FirstOrDefault(modifier => modifier.type == type);
}
