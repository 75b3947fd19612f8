using Velmora.Game.Match3.Elements.ColoredWalls;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Game.Match3.Elements.Checks;

/// <summary>Finds the elements of a level that can't be drawn, or can't do what they are there for.</summary>
public static class ElementChecker
{
    private const int FEWEST_PIE_COLORS = 4;

    private static readonly Dictionary<EntityTypes, int> _mostPieceHitPoints = new()
    {
        [EntityTypes.NUT] = 3, [EntityTypes.RING_BOX] = 3, [EntityTypes.NO_RING_BOX] = 3, [EntityTypes.BALL] = 5, [EntityTypes.ADDITIONAL_MOVES] = 10,
    };

    private static readonly GridPosition[] _statueSizes = [(1, 2), (2, 1), (2, 2), (2, 3), (3, 2)];

    public static IEnumerable<string> findFaults(LevelPlan plan)
    {
        foreach (var (cell, element) in plan.listed)
            if ((findBadLook(element) ?? findBadPlace(plan, cell, element) ?? findBadSetting(plan, cell, element)) is { } fault)
                yield return $"the {LevelPlan.nameOf(element.cellModifierType)} in cell {cell} {fault}";
        foreach (var cell in plan.cells)
            if (cell.entity is { } piece && findBadPiece(plan, cell, piece) is { } fault)
                yield return $"the {LevelPlan.nameOf(piece.entityType)} in cell {cell} {fault}";
    }

    private static string? findBadLook(Modifier element) =>
        ElementTable.of(element.cellModifierType).hitPoints is { } hp && (element.hp < hp.least || element.hp > hp.most)
            ? $"has {element.hp} hit points, where {(hp.least == hp.most ? $"{hp.least} is" : $"{hp.least} to {hp.most} are")} possible"
        : element.cellModifierType == HIDDEN_STATUE && !_statueSizes.Contains(element.size.position) ? "has a size without a picture; there are 1x2, 2x1, 2x2, 2x3 and 3x2"
        : element.cellModifierType == COLORED_WALL && (element.size.x < 1 || element.size.y < 1) ? "has no size"
        : element.cellModifierType == SPECIAL_ITEM && element.size.position != (3, 3) ? "is not 3x3"
        : element.cellModifierType == STONE ? "holds nothing back and only hides its piece"
        : null;

    private static string? findBadPlace(LevelPlan plan, LevelCell cell, Modifier element)
    {
        var area = LevelPlan.areaOf(cell, element);
        foreach (var position in area)
        {
            if (plan.cellAt(position) == null)
                return $"reaches over {position.x} {position.y}, where there is no cell";
            if (plan.elementsAt(position).FirstOrDefault(other => other != element && collides(element.cellModifierType, other.cellModifierType)) is { } inTheWay)
                return $"can't share {position.x} {position.y} with the {LevelPlan.nameOf(inTheWay.cellModifierType)}";
        }
        var isHidden = area.SelectMany(plan.elementsAt).Any(other => other != element && ElementTable.of(other.cellModifierType).cover != StatueCover.None);
        return element.cellModifierType is HIDDEN_STATUE or SPECIAL_ITEM && !isHidden ? "lies under nothing" : null;
    }

    /// <summary>A trellis lies over anything, and a special item under anything that can be taken off.</summary>
    private static bool collides(CellModifierTypes type, CellModifierTypes other) =>
        type == other
        || type is HIDDEN_STATUE or SPECIAL_ITEM && (other is HIDDEN_STATUE or SPECIAL_ITEM || ElementTable.of(other).cover == StatueCover.Forever)
        || fillsCell(type) && fillsCell(other);

    private static bool fillsCell(CellModifierTypes type) => type is not (COLORED_WALL or SPECIAL_ITEM) && CellExtMethods.isBlocking(type);

    private static string? findBadSetting(LevelPlan plan, LevelCell cell, Modifier element) => element.cellModifierType switch
    {
        PIE when plan.level.colorLimit < FEWEST_PIE_COLORS => $"has no picture with fewer than {FEWEST_PIE_COLORS} colours",
        WOODEN_PLANK when element.group == null => "has no group",
        BOTTLE or BOTTLE_V2 when element.color != GemColors.MULTICOLOR && !isPlayed(plan, element.color) => "has a colour that the level does not play with",
        BOTTLE when element.bottleDrops?.TrueForAll(static drop => drop.dropIndex is >= 0 and < Cell.BottleAdditionalData.MAX_DROP_INDEX) != true => "needs a list of up to three bonuses",
        BOTTLE_V2 when element.bottleV2Drops?.TrueForAll(drop => drop.fallCount > 0 && drop.gemColor <= plan.level.colorLimit) != true => "holds something that can't fall",
        COLORED_WALL when !isPlayed(plan, ColoredWallComponent.colorOf(element)) || element.coloredWallTarget!.limit < 1 => "asks for no gems that the level plays with",
        CAT_BUSH when element is { disabledGrass: false, catBushGrassGradation: < 1 or > 2 } => "leaves grass that has neither 1 nor 2 hit points",
        CHEST when !hasKeyAbove(plan, cell) => "has no key above it",
        GENERATOR when plan.cellAt(cell.gridPosition + (0, 1)) is not { } below || below.cellWalls.HasFlag(Directions.UP) || cell.cellWalls.HasFlag(Directions.DOWN) =>
            "has no way out below it",
        SPAWNER when element.spawnerDrop is not { type: SpawnerTypes.CRYSTAL, period: > 0 } || cell.cellWalls.HasFlag(Directions.UP) => "can make no crystals",
        _ => null,
    };

    private static string? findBadPiece(LevelPlan plan, LevelCell cell, LevelEntity piece) =>
        plan.elementsAt(cell.gridPosition).FirstOrDefault(static element => element.cellModifierType != COLORED_WALL && CellExtMethods.isBlocking(element.cellModifierType)) is { } blocker
            ? $"has no room beside the {LevelPlan.nameOf(blocker.cellModifierType)}"
        : _mostPieceHitPoints.TryGetValue(piece.entityType, out var most) && (piece.hp < 1 || piece.hp > most) ? $"has the number {piece.hp}, where 1 to {most} are possible"
        : piece is { entityType: EntityTypes.TULIP, modifiers: null or [] } ? "has no cover"
        : piece.entityType == EntityTypes.INGREDIENT && !Array.Exists(plan.level.LT!, goal => asksFor(goal, piece.ingridientType)) ? "is asked for by no goal, and so never leaves the field"
        : null;

    private static bool asksFor(RawTarget goal, IngredientTypes type) =>
        goal.isCollect() && new Target { collectGoal = goal.getCollectType() }.getIngredientType() == type;

    private static bool isPlayed(LevelPlan plan, GemColors color) => color > GemColors.NONE && (int)color <= plan.level.colorLimit;

    /// <summary>Keys fall straight down only, or come through a portal.</summary>
    private static bool hasKeyAbove(LevelPlan plan, LevelCell chest)
    {
        for (var at = chest.gridPosition + (0, -1); plan.cellAt(at) is { } cell; at += (0, -1))
            if (cell.entity?.entityType == EntityTypes.KEY || plan.has(at, PORTAL) && plan.cells.Any(static any => any.entity?.entityType == EntityTypes.KEY))
                return true;
        return false;
    }
}
