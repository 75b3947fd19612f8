/*
 * Tests a level description at three depths. findBroken lists what would stop the field from being
 * made; refuseBroken throws on the first of these, and refuseUnplayable also demands a first move.
 * findFaults adds the designer's rules on pieces, goals, free cells and ready matches. Those later
 * checks read the size, the cells and their positions without testing for null, so they must run
 * only on a level for which findBroken found nothing.
 */
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Checks;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Targets;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Match3.Model;

/// <summary>Finds out whether a level description can be played, and whether it keeps the rules of our levels.</summary>
public static class LevelChecker
{
    private const string NO_MOVE = "it has no room for a first move";
    private const int MIN_FREE_CELLS = 5;
    /// <summary>
    /// Added to MIN_FREE_CELLS for each basket that findTooFewFreeCells counts.
    /// </summary>
    private const int FREE_CELLS_FOR_BASKET = 3;
    private const int MAX_COOKIE_HP = 3;
    /// <summary>
    /// The first level id at which INGREDIENT_2 is a fault: level 20 may still hold it, level 21
    /// may not.
    /// </summary>
    private const int SECOND_INGREDIENT_UNTIL = 21;

    /// <summary>Three in a row, three in a column, and a square.</summary>
    private static readonly GridPosition[][] _matches = [[(1, 0), (2, 0)], [(0, 1), (0, 2)], [(1, 0), (0, 1), (1, 1)]];

    /// <summary>Where the game puts no piece when a level begins.</summary>
    private static readonly CellModifierTypes[] _occupying =
        ElementTable.typesWhere(static element => (element.room & (PieceRoom.Closed | PieceRoom.EmptyAtFirst)) != 0
            && !element.room.HasFlag(PieceRoom.Free));

    /// <summary>
    /// Raises an error that names the first thing that would break the field. Stored and downloaded levels go through here.
    /// </summary>
    public static void refuseBroken(LevelVO level)
    {
        // findBroken runs lazily, so the search ends at the first fault; null means that there was
        // none.
        if (findBroken(level).FirstOrDefault() is { } fault)
            throw new InvalidDataException("This level cannot be played: " + fault);
    }

    /// <summary>
    /// Raises an error for a level that players mustn't get: a broken one, and one without a first move, which would cost them a life each
    /// time.
    /// </summary>
    public static void refuseUnplayable(LevelVO level)
    {
        // Has to come first: the plan below is built from a description that has passed these
        // checks.
        refuseBroken(level);
        if (!FirstMoveChecker.hasMove(new LevelPlan(level)))
            throw new InvalidDataException("This level cannot be played: " + NO_MOVE);
    }

    /// <summary>Everything that is wrong with a level of ours, in words for its designer.</summary>
    public static List<string> findFaults(int levelId, LevelVO level)
    {
        // Faults of this sort are returned alone, since the checks below would fail on a missing
        // cell list or position instead of reporting it.
        var broken = findBroken(level).ToList();
        if (broken.Count > 0)
            return broken;
        List<string> faults = [.. findBadPieces(level), .. findBadTargets(levelId, level), .. findTooFewFreeCells(level),
            .. findReadyMatches(level)];
        var plan = new LevelPlan(level);
        faults.AddRange(ElementChecker.findFaults(plan));
        if (!FirstMoveChecker.hasMove(plan))
            faults.Add(NO_MOVE);
        // Looked for only in a level without other faults. By then findBadPieces has made sure
        // that each portal has an end of the opposite kind.
        if (faults.Count == 0 && PortalCircleFinder.hasCircle(level))
            faults.Add("its portals lead in a circle");
        return faults;
    }

    /// <summary>What a designer should know of a level that can be played all the same.</summary>
    public static IEnumerable<string> findWarnings(LevelVO level)
    {
        // Testing for equality is enough, because findBroken already refuses fewer colours.
        if (level.colorLimit == MIN_COLORS_SIZE)
            yield return "with three colours one match follows another, and the win sequence can last over a minute";
    }

    /// <summary>What the making of the field would stumble over.</summary>
    private static IEnumerable<string> findBroken(LevelVO level)
    {
        // Also catches a missing size and one without exactly two numbers. LEVEL_MIN_SIZE_Y serves
        // as the upper bound for rows here.
        if (level.levelSize is not [>= 1 and <= LevelSize.LEVEL_MAX_SIZE_X, >= 1 and <= LevelSize.LEVEL_MIN_SIZE_Y])
        {
            yield return $"its field is not between 1 x 1 and {LevelSize.LEVEL_MAX_SIZE_X} x {LevelSize.LEVEL_MIN_SIZE_Y} cells";
            // The cell checks below index levelSize, so nothing more can be tested without a valid
            // one.
            yield break;
        }
        if (level.countOfMoves < 1)
            yield return "it has no moves";
        if (level.colorLimit < MIN_COLORS_SIZE)
            yield return $"it has {level.colorLimit} colours; matches would never end";
        // A missing list, a wrong count and an empty entry all end here, so isKnown in the next
        // branch never meets null.
        if (level.LT is not { Length: >= 1 and <= LevelTargets.MOST_TARGETS } targets || Array.Exists(targets, target => target == null))
            yield return "it does not have one to three goals";
        else if (!Array.TrueForAll(targets, isKnown))
            yield return "it has a goal of an unknown kind, or one that asks for less than nothing";
        // A level without this curve passes; only an empty point within it is a fault.
        if (level.rtba?.generalGoalCompletion?.Exists(static point => point == null) == true)
            yield return "its curve of difficulty has a gap";
        if (level.gameField is not { Length: > 0 })
            yield return "it has no cells";
        // Positions met so far. Add returns false for one that is already there, so the second of
        // two equal cells is the one reported.
        var taken = new HashSet<GridPosition>();
        foreach (var cell in level.gameField ?? [])
        {
            // The order of this chain matters: x and y index the position, so its length is tested
            // first, and later branches rely on earlier ones. A cell reports its first fault only.
            // In a field 8 wide, column 7 passes and column 8 fails.
            if (cell?.position is not { Length: 2 } || cell.x < 0 || cell.x >= level.levelSize[0] || cell.y < 0
                || cell.y >= level.levelSize[1])
                yield return $"cell {cell} lies outside the field";
            else if (!taken.Add(cell.gridPosition))
                yield return $"cell {cell} is there twice";
            else if (Array.Exists(cell.modifiers ?? [], m => m == null || !Enum.IsDefined(m.cellModifierType)))
                yield return $"cell {cell} holds an unknown element";
            else if (Array.Exists(cell.modifiers ?? [], m => isTooLarge(m.size))
                || (cell.compositeItems?.Exists(item => item == null || isTooLarge(item.size)) ?? false))
                yield return $"cell {cell} holds an element that is larger than a field";
            else if (cell.entity is { } entity && (!Enum.IsDefined(entity.entityType)
                || Array.Exists(entity.modifiers ?? [], m => m == null || !Enum.IsDefined(m.entityModifierType))))
                yield return $"cell {cell} holds an unknown piece or cover";
            else if (cell.entity is { hasColor: true, gemColor: < GemColors.RED or > GemColors.MULTICOLOR })
                yield return $"the piece in cell {cell} has an unknown colour";
            else if (cell.entity is { entityType: EntityTypes.ADDITIONAL_MOVES, hp: < 0 })
                yield return $"the additional moves in cell {cell} take moves away";
            else if ((cell.modifiers ?? []).Select(element => findBroken(level, cell, element))
                .FirstOrDefault(static fault => fault != null) is { } fault)
                yield return fault;
        }
    }

    /// <summary>
    /// Gives the first fault of one element, or null. The portal search runs while later cells are
    /// still unchecked, so it tests each for null and for a full position itself. A portal without
    /// data or target equals no position and so counts as leading nowhere. The basket's area is
    /// worked out only after isTooLarge has bounded its size.
    /// </summary>
    private static string? findBroken(LevelVO level, LevelCell cell, Modifier element) => element switch
    {
        { cellModifierType: CellModifierTypes.WOOD_BOX or CellModifierTypes.COLORED_WOOD_BOX, hp: < 1 } =>
            $"the box in cell {cell} has no hit points",
        { cellModifierType: CellModifierTypes.PORTAL } when !Array.Exists(level.gameField!,
            other => other?.position is { Length: 2 } && other.gridPosition == element.portalData?.supporterPosition?.position) =>
            $"the portal in cell {cell} leads nowhere",
        { cellModifierType: CellModifierTypes.BASKET }
            when LevelPlan.areaOf(cell, element).Exists(at => at.x >= level.levelSize![0] || at.y >= level.levelSize[1]) =>
            $"the basket in cell {cell} reaches over the edge of the field",
        _ => null,
    };

    /// <summary>
    /// The kind of goal decides which enum its subtype is looked up in. A limit of 0 passes here;
    /// findBadTargets refuses it later for goals that collect.
    /// </summary>
    private static bool isKnown(RawTarget goal) => goal.limit >= 0 && (Target.Types)goal.type switch
    {
        Target.Types.COLLECT => Enum.IsDefined((Target.CollectTypes)goal.subtype),
        Target.Types.REMOVE => Enum.IsDefined((Target.RemoveTypes)goal.subtype),
        _ => false,
    };

    /// <summary>
    /// Measures against the largest field allowed, not the size of this level. A missing size
    /// passes, as does one exactly at the limit.
    /// </summary>
    private static bool isTooLarge(SimpleVectorInt? size) =>
        size != null && (size.x > LevelSize.LEVEL_MAX_SIZE_X || size.y > LevelSize.LEVEL_MIN_SIZE_Y);

    /// <summary>
    /// Goes through the cells once and can report several faults for the same cell, unlike
    /// findBroken.
    /// </summary>
    private static IEnumerable<string> findBadPieces(LevelVO level)
    {
        var cells = level.gameField!;
        foreach (var cell in cells)
        {
            if (cell.entity is { entityType: EntityTypes.BONUS, bonusType: <= BonusTypes.NONE or >= BonusTypes.MAX })
                yield return $"the bonus in cell {cell} has no kind";
            if (cell.entity is { entityType: EntityTypes.COOKIE, hp: > MAX_COOKIE_HP })
                yield return $"the cookie in cell {cell} has more than {MAX_COOKIE_HP} hit points";
            if (cell.entity is { hasColor: true } entity && !playsWith(level, entity.gemColor))
                yield return $"the piece in cell {cell} has a colour that the level does not play with";
            foreach (var modifier in cell.modifiers ?? [])
            {
                // Compares the number directly and not through playsWith, so MULTICOLOR gets no
                // exception. Colours count from 1: with a limit of 4, GREEN passes and MAGENTA, 5,
                // does not.
                if (modifier.cellModifierType == CellModifierTypes.COLORED_WOOD_BOX && (int)modifier.color > level.colorLimit)
                    yield return $"the box in cell {cell} has a colour that the level does not play with";
                if (modifier.cellModifierType == CellModifierTypes.PORTAL && !hasOtherEnd(cells, modifier.portalData))
                    yield return $"the portal in cell {cell} leads nowhere";
            }
        }
    }

    /// <summary>What goes with every colour goes with those of any level.</summary>
    private static bool playsWith(LevelVO level, GemColors color) => color == GemColors.MULTICOLOR || (int)color <= level.colorLimit;

    /// <summary>
    /// Stricter than the test in findBroken, which only asks for a cell at the target: here that
    /// cell must hold a portal of the opposite direction, so two entrances don't make a pair.
    /// supporterPosition is read without a null test because findBroken has refused portals that
    /// lack it.
    /// </summary>
    private static bool hasOtherEnd(LevelCell[] cells, PortalAdditionalData? portal) =>
        portal != null && Array.Exists(cells, cell => cell.gridPosition == portal.supporterPosition.position
            && Array.Exists(cell.modifiers ?? [], m => m.portalData != null && m.portalData.isInType != portal.isInType));

    /// <summary>
    /// Turns the raw goals into Target objects first, so that the checks can ask them what they
    /// stand for.
    /// </summary>
    private static IEnumerable<string> findBadTargets(int levelId, LevelVO level)
    {
        var targets = new LevelTargets();
        targets.initialize(level);
        var plan = new LevelPlan(level);
        foreach (var fault in SupplyChecker.findFaults(plan, targets.levelTargets.Values))
            yield return fault;
        foreach (var target in targets.levelTargets.Values)
        {
            // A grass goal may begin with nothing to remove if SupplyChecker.leavesGrass holds for
            // the plan.
            if (target.isRemovable() && countToRemove(level, target) == 0 && !(target.isGrass() && SupplyChecker.leavesGrass(plan)))
                yield return $"nothing on the field counts for {target.getTypeName()}";
            if (target.isCollectable() && target.limitCount < 1)
                yield return $"{target.getTypeName()} asks for nothing";
            if (target.isGemCollect() && !playsWith(level, target.getGemColor()))
                yield return $"{target.getTypeName()} asks for a colour that the level does not play with";
            var ingredients = level.gameField!.Count(cell => cell.entity?.ingridientType == IngredientTypes.INGREDIENT_1);
            // With three such ingredients placed, a goal of two is a fault, while three or more is
            // accepted.
            if (target.getIngredientType() == IngredientTypes.INGREDIENT_1 && target.limitCount < ingredients)
                yield return $"{target.getTypeName()} asks for {target.limitCount}, but {ingredients} are on the field";
            if (levelId >= SECOND_INGREDIENT_UNTIL && target.isIngredient()
                && Array.Exists(level.gameField!, cell => cell.entity?.ingridientType == IngredientTypes.INGREDIENT_2))
                yield return "the second ingredient is no longer used";
        }
    }

    /// <summary>
    /// Counts cells, not layers or hit points. A result of 0 makes findBadTargets report the goal,
    /// and goals that fit no branch get 0 as well.
    /// </summary>
    private static int countToRemove(LevelVO level, Target target)
    {
        var cells = level.gameField!;
        // Carpet is removed from where it is not: the goal is to lay it.
        if (target.isCarpet())
            return cells.Count(cell => !cell.hasCellModifier(CellModifierTypes.CARPET));
        if (target.isCellModifier())
            return cells.Count(cell => cell.hasCellModifier(target.getCellModifierType()));
        if (target.isEntityModifier())
            return cells.Count(
                cell => Array.Exists(cell.entity?.modifiers ?? [], m => m.entityModifierType == target.getEntityModifierType()));
        return target.isRemovableEntityTarget() ? cells.Count(cell => cell.entity?.entityType == target.getEntityType()) : 0;
    }

    private static IEnumerable<string> findTooFewFreeCells(LevelVO level)
    {
        // Free means no placed piece and no element from _occupying; other elements don't count
        // against a cell.
        var free = level.gameField!.Count(
            cell => cell.entity == null && !Array.Exists(cell.modifiers ?? [], m => _occupying.Contains(m.cellModifierType)));
        // Two baskets need 5 + 3 * 2 = 11 free cells. A basket counts only as the first element of
        // its cell.
        var needed = MIN_FREE_CELLS + FREE_CELLS_FOR_BASKET
            * level.gameField!.Count(cell => cell.modifiers is [{ cellModifierType: CellModifierTypes.BASKET }, ..]);
        if (free < needed)
            yield return $"{free} cells are free where {needed} are needed";
    }

    /// <summary>Looks at the placed pieces only: the starting fill makes no matches of its own.</summary>
    private static IEnumerable<string> findReadyMatches(LevelVO level)
    {
        // Pieces behind a window are left out, so they neither start nor complete a match.
        var colors = new Dictionary<GridPosition, GemColors>();
        foreach (var cell in level.gameField!)
            if (cell.entity is { hasColor: true, hasWindow: false } entity)
                colors[cell.gridPosition] = entity.gemColor;
        // Each piece is tried as the left or upper end, since the offsets lead only right and
        // down: reds at 2 3, 3 3 and 4 3 are reported once, at 2 3, and a row of four twice. A
        // place without an entry yields NONE, which equals no stored colour because findBroken
        // demands RED or higher.
        foreach (var (position, color) in colors)
            if (Array.Exists(_matches, match => Array.TrueForAll(match, way => colors.GetValueOrDefault(position + way) == color)))
                yield return $"the pieces at {position.x} {position.y} match from the start";
    }
}
