/*
 * Goes through a level plan twice, first over the listed elements and then over the pieces in the
 * cells, and yields a message for each faulty one. An element is checked for its hit points, then
 * by its own findFault, then for its place, and only the first fault is told. The methods that
 * look for faults return null when they find none, which is what chains them. The search is lazy:
 * nothing is checked until the caller enumerates the result.
 */
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Game.Match3.Elements.Checks;

/// <summary>Finds the elements of a level that can't be drawn, or can't do what they are there for.</summary>
public static class ElementChecker
{
    /// <summary>
    /// The least is 1 for all of these; the number of a piece whose type is not listed goes
    /// unchecked.
    /// </summary>
    private static readonly Dictionary<EntityTypes, int> _mostPieceHitPoints = new()
    {
        [EntityTypes.NUT] = 3, [EntityTypes.RING_BOX] = 3, [EntityTypes.NO_RING_BOX] = 3, [EntityTypes.BALL] = 5,
        [EntityTypes.ADDITIONAL_MOVES] = 10,
    };

    public static IEnumerable<string> findFaults(LevelPlan plan)
    {
        // An element without a findFault of its own yields null here and goes straight on to the
        // check of its place.
        foreach (var (cell, element) in plan.listed)
            if ((findBadHitPoints(element) ?? ElementTable.of(element.cellModifierType).findFault?.Invoke(plan, cell, element)
                ?? findBadPlace(plan, cell, element)) is { } fault)
                yield return $"the {LevelPlan.nameOf(element.cellModifierType)} in cell {cell} {fault}";
        foreach (var cell in plan.cells)
            if (cell.entity is { } piece && findBadPiece(plan, cell, piece) is { } fault)
                yield return $"the {LevelPlan.nameOf(piece.entityType)} in cell {cell} {fault}";
    }

    /// <summary>
    /// Elements without a range, such as carpet, pass with any number. A cat with 5 "has 5 hit
    /// points, where 1 to 4 are possible".
    /// </summary>
    private static string? findBadHitPoints(Modifier element) =>
        ElementTable.of(element.cellModifierType).hitPoints is { } hp && (element.hp < hp.least || element.hp > hp.most)
            ? $"has {element.hp} hit points, where {(hp.least == hp.most ? $"{hp.least} is" : $"{hp.least} to {hp.most} are")} possible"
            : null;

    private static string? findBadPlace(LevelPlan plan, LevelCell cell, Modifier element)
    {
        // An element may span several cells, as the cat bush does, and each of them must exist and
        // be free of anything it collides with.
        var area = LevelPlan.areaOf(cell, element);
        foreach (var position in area)
        {
            if (plan.cellAt(position) == null)
                return $"reaches over {position.x} {position.y}, where there is no cell";
            if (plan.elementsAt(position)
                .FirstOrDefault(other => other != element && collides(element.cellModifierType, other.cellModifierType)) is { } inTheWay)
                return $"can't share {position.x} {position.y} with the {LevelPlan.nameOf(inTheWay.cellModifierType)}";
        }
        // One covering element anywhere in the area is enough to count as hidden. Only statues and
        // special items need it.
        var isHidden = area.SelectMany(plan.elementsAt)
            .Any(other => other != element && ElementTable.of(other.cellModifierType).cover != StatueCover.None);
        return element.cellModifierType is HIDDEN_STATUE or SPECIAL_ITEM && !isHidden ? "lies under nothing" : null;
    }

    /// <summary>A trellis lies over anything, and a special item under anything that can be taken off.</summary>
    private static bool collides(CellModifierTypes type, CellModifierTypes other) =>
        type == other
        || type is HIDDEN_STATUE or SPECIAL_ITEM
            && (other is HIDDEN_STATUE or SPECIAL_ITEM || ElementTable.of(other).cover == StatueCover.Forever)
        || fillsCell(type) && fillsCell(other);

    /// <summary>
    /// Coloured walls and special items never count as filling a cell, so this test alone doesn't
    /// keep them from sharing one with a blocking element.
    /// </summary>
    private static bool fillsCell(CellModifierTypes type) => type is not (COLORED_WALL or SPECIAL_ITEM) && CellExtMethods.isBlocking(type);

    /// <summary>
    /// The conditions are tried in order and the first that holds gives the message, so a nut of 4
    /// beside a blocker is told only about the blocker; alone it "has the number 4, where 1 to 3
    /// are possible". An ingredient needs the level's goals in LT, since Array.Exists throws on
    /// null.
    /// </summary>
    private static string? findBadPiece(LevelPlan plan, LevelCell cell, LevelEntity piece) =>
        plan.elementsAt(cell.gridPosition)
            .FirstOrDefault(static element => element.cellModifierType != COLORED_WALL
                && CellExtMethods.isBlocking(element.cellModifierType)) is { } blocker
            ? $"has no room beside the {LevelPlan.nameOf(blocker.cellModifierType)}"
        : _mostPieceHitPoints.TryGetValue(piece.entityType, out var most) && (piece.hp < 1 || piece.hp > most)
            ? $"has the number {piece.hp}, where 1 to {most} are possible"
            : piece is { entityType: EntityTypes.TULIP, modifiers: null or [] } ? "has no cover"
            : piece.entityType == EntityTypes.INGREDIENT && !Array.Exists(plan.level.LT!, goal => asksFor(goal, piece.ingridientType))
                ? "is asked for by no goal, and so never leaves the field"
                : null;

    /// <summary>
    /// The collect type is read only from collect goals; the temporary Target serves just to
    /// translate it into an ingredient type.
    /// </summary>
    private static bool asksFor(RawTarget goal, IngredientTypes type) =>
        goal.isCollect() && new Target { collectGoal = goal.getCollectType() }.getIngredientType() == type;
}
