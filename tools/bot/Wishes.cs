using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Carpet;
using Velmora.Game.Match3.Elements.ColoredWalls;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Elements.Ingredients;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Tools.Bot;

/// <summary>What a hit on each thing is worth to someone who knows what the goals and the elements of a field at rest ask for.</summary>
public sealed class Wishes
{
    private const double GOAL = 1;
    private const double OBSTACLE = 0.5;
    private const double CHAINED_BONUS = 1.2;
    private const double BELOW_INGREDIENT = 0.7;
    private const double STEERED = 3;
    private const double BELOW_SOURCE = 0.15;

    /// <summary>A move that touches oil or wallpaper keeps it from spreading.</summary>
    private const double HELD_BACK = 1;

    /// <summary>A slice is a step towards a wave over the whole field, and only one colour takes it.</summary>
    private const double SLICE = 2;

    private readonly LevelModel _model;
    private readonly List<Target> _goals;
    private readonly List<GemColors> _wallColors;
    private readonly HashSet<GridPosition> _hiding = [];

    /// <summary>What each place is worth, once a move has asked for it: many moves strike the same cells.</summary>
    private readonly double?[,] _pieces;
    private readonly double?[,] _elements;

    private int[,]? _stepsOut;

    public Wishes(LevelModel model)
    {
        _model = model;
        _pieces = new double?[model.levelSize.x, model.levelSize.y];
        _elements = new double?[model.levelSize.x, model.levelSize.y];
        _goals = [.. model.targets!.levelTargets.Values.Where(goal => !goal.isCompleted)];
        areForBonusesOnly = _goals.Exists(static goal => goal.isNut() || goal.getCellModifierType() == CAT);
        _wallColors = [.. model.getAllModifiersByType(COLORED_WALL).Select(ColoredWallComponent.colorOf).Distinct()];
        if (_goals.Exists(goal => goal.isHiddenStatueTarget() || goal.isSpecialItemTarget()))
            foreach (var (origin, size) in model.hiddenStatuesOriginCellsPosition)
                _hiding.UnionWith(new CompositeItem(0, new SimpleVectorInt(size.x, size.y)).getCoveredPositions(origin));
    }

    /// <summary>Whether a move reaches all goals, as far as anybody can see before it.</summary>
    public bool wins(Move move) => _goals.Sum(goal => Math.Max(0, goal.getTargetCount() - countHits(move, goal))) <= move.gliderHits;

    /// <summary>Whether a goal asks for things that no match breaks.</summary>
    public bool areForBonusesOnly { get; }

    /// <summary>Whether a move brings any goal nearer.</summary>
    public bool serves(Move move) => move.gliderHits > 0 || _goals.Exists(goal => countHits(move, goal) > 0);

    public bool wantsBonus(BonusTypes type) => _goals.Exists(goal => wantsBonus(goal, type));

    /// <summary>A blow that lands on the piece of a cell.</summary>
    public double weighPiece(Cell cell) => _pieces[cell.positionInModel.x, cell.positionInModel.y] ??= findWorthOfPiece(cell);

    /// <summary>A blow that lands on the elements of a cell.</summary>
    public double weighElement(Cell cell) => _elements[cell.positionInModel.x, cell.positionInModel.y] ??= findWorthOfElement(cell);

    /// <summary>A cell that feels a match beside it.</summary>
    public double weighNeighbor(Cell cell) => cell.hasModifier(PIE) ? SLICE : cell.hasEntity() ? weighPiece(cell) : weighElement(cell);

    /// <summary>What a move does about the layers that spread.</summary>
    public double weighSpreading(Move move)
    {
        var worth = 0.0;
        if (move.grounds.Exists(isSpreading) || move.neighbors.Exists(isSpreading))
            worth += HELD_BACK;
        if (_goals.Exists(goal => goal.isCarpet()) && spreadsCarpet(move))
            worth += GOAL * move.grounds.Count(cell => CarpetRules.canBeSpawnedIn(cell) && !CarpetRules.doesPreventSpreadOfCarpet(cell))
                + (move.gliderHits > 0 ? GOAL : 0);
        return worth;
    }

    /// <summary>What a move does for the ingredients that it carries sideways, where not every column has a way out.</summary>
    public double weighSteering(Move move) =>
        move.partner == null ? 0 : STEERED * (countStepsGained(move.cell, move.partner) + countStepsGained(move.partner, move.cell));

    private int countStepsGained(Cell from, Cell to) => from.hasIngredient() ? countStepsToWayOut(from) - countStepsToWayOut(to) : 0;

    private int countStepsToWayOut(Cell cell) => (_stepsOut ??= findStepsOut())[cell.positionInModel.x, cell.positionInModel.y];

    /// <summary>How often a piece has to be moved sideways until it falls to a way out. What a portal takes away counts as there.</summary>
    private int[,] findStepsOut()
    {
        var (width, height) = _model.levelSize;
        var steps = new int[width, height];
        var exits = IngredientHelper.findExits(_model).ToHashSet();
        for (var y = height - 1; y >= 0; y--)
        {
            for (var x = 0; x < width; x++)
                steps[x, y] = _model.getCell(x, y) is not { } cell ? width
                    : exits.Contains(cell) || cell.hasModifier(PORTAL) ? 0
                    : y + 1 < height ? steps[x, y + 1] : width;
            for (var x = 1; x < width; x++)
                reach(x, x - 1, y);
            for (var x = width - 2; x >= 0; x--)
                reach(x, x + 1, y);
        }
        return steps;

        void reach(int x, int from, int y)
        {
            if (_model.getCell(x, y) != null && _model.getCell(from, y) != null)
                steps[x, y] = Math.Min(steps[x, y], steps[from, y] + 1);
        }
    }

    private bool isSpreading(Cell cell) =>
        cell.hasModifier(WALLPAPER) || cell.hasModifier(OIL) && _goals.Exists(goal => goal.getCellModifierType() == OIL);

    private static bool spreadsCarpet(Move move) =>
        move.spent > 0 ? move.cell.hasCarpet() || move.partner.hasCarpet() : move.grounds.Exists(CarpetRules.hasOpenCarpet);

    private double findWorthOfPiece(Cell cell)
    {
        if (cell.entity is not { } piece || cell.isHidden())
            return 0;
        if (piece.getHigestModifier() is { } cover)
            return _goals.Exists(goal => goal.getEntityModifierType() == cover.entityModifierType || goal.isTulip() && piece.isTulip())
                ? GOAL
                : OBSTACLE;
        if (piece.isImmuneToDamage())
            return 0;
        var worth = piece.isBonus() ? CHAINED_BONUS : 0;
        if (_goals.Exists(goal => isWanted(goal, piece)))
            worth += GOAL;
        if (piece.isGem() && _wallColors.Contains(piece.gemColor))
            worth += OBSTACLE;
        return worth + weighWhatFollows(cell);
    }

    private double findWorthOfElement(Cell cell)
    {
        if (cell.getHigestModifier() is not { } element || !cell.hasExploadingModifier() || element.isRemnant)
            return 0;
        var type = element.cellModifierType;
        return _hiding.Contains(cell.positionInModel) || _goals.Exists(goal => isWanted(goal, type)) ? GOAL
            : cell.isBlockByCellModifier() && ElementTable.of(type).wearsOut ? OBSTACLE + weighWhatFollows(cell)
            : 0;
    }

    /// <summary>How far a move brings a goal.</summary>
    private static int countHits(Move move, Target goal)
    {
        var elements = move.grounds.Concat(move.neighbors).Count(cell => breaks(cell, goal));
        // What covers several cells is struck in each of them, but counts once.
        if (elements > 1 && ElementTable.of(goal.getCellModifierType()).span != (1, 1))
            elements = 1;
        return elements + move.pieces.Concat(move.neighbors).Count(cell => takes(cell, goal));
    }

    private static bool breaks(Cell cell, Target goal) => cell.getHigestModifier() is { isRemnant: false } element
        && isWanted(goal, element.cellModifierType)
        && (element.hp == 1 || ElementTable.of(element.cellModifierType).counted == CountedHits.Each);

    private static bool takes(Cell cell, Target goal) => cell.entity is { } piece && !cell.isHidden() && !cell.isBlockByCellModifier()
        && (piece.getHigestModifier() is { } cover
            ? cover.hp == 1 && goal.getEntityModifierType() == cover.entityModifierType
            : piece.hp <= 1 && isWanted(goal, piece));

    /// <summary>A cleared cell brings down what stands above it, and draws new pieces out of what feeds its column.</summary>
    private double weighWhatFollows(Cell cell)
    {
        for (var at = cell.positionInModel; at.y >= 0; at += (0, -1))
        {
            if (_model.getCell(at) is not { } above)
                continue;
            if (above.hasIngredient() && _goals.Exists(goal => goal.isIngredient()) || above.hasKey())
                return BELOW_INGREDIENT;
            if ((above.hasGenerator() || above.hasModifier(SPAWNER))
                && _goals.Exists(goal => goal.isCookie() || goal.isBall() || goal.isCrystal()))
                return BELOW_SOURCE;
        }
        return 0;
    }

    private static bool isWanted(Target goal, Entity piece) =>
        goal.isGemCollect() && piece.isCurrentColor(goal.getGemColor()) || goal.isCookie() && piece.isCookie()
        || goal.isBall() && piece.isBall()
        || goal.isCrystal() && piece.isCrystal() || goal.isRemovableEntityTarget() && goal.getEntityType() == piece.entityType
        || wantsBonus(goal, piece.bonusType);

    /// <summary>Also what holds the things that a goal asks for.</summary>
    private static bool isWanted(Target goal, CellModifierTypes type) =>
        goal.getCellModifierType() == type || ElementTable.of(type).serves?.Invoke(goal) == true;

    private static bool wantsBonus(Target goal, BonusTypes type) =>
        type > BonusTypes.NONE && goal.isBonusCollect()
        && (goal.collectGoal == Target.CollectTypes.BONUS || goal.getBonusType() == type
            || goal.isRocketCollect() && type == BonusTypes.ROCKET_H);
}
