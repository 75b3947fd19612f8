/*
 * Narrows the field to the cells a glider may fly to, then ranks them for one goal or, without a
 * goal, by a fixed order of obstacles. The constructor takes a snapshot: it fills the list of
 * visible cells and, from it, the candidates. GliderTargetSelector asks getOffer for goal after
 * goal and turns to getOfferWithoutTarget when all of them come back empty. Both return every cell
 * that ties for best, and the selector picks one by chance. It builds a new object for each
 * choice, because a cell reserved after construction would still be among the candidates.
 */
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Bonus.Glider;

/// <summary>What one glider may fly to on the field as it is now, and what it prefers for each goal.</summary>
public sealed class GliderTargetSteps
{
    /// <summary>
    /// Element types that don't count as hiding a statue; a cell with only these needs no hit for
    /// it.
    /// </summary>
    private static readonly CellModifierTypes[] _passThrough = ElementTable.typesWhere(static element => element.cover == StatueCover.None);

    /// <summary>
    /// The origin cell also lets the statue element itself pass, or the statue would count as its
    /// own cover.
    /// </summary>
    private static readonly CellModifierTypes[] _passThroughAtOrigin =
        ElementTable.typesWhere(static element => element.cover == StatueCover.None || element.picture == ElementPicture.Statue);

    /// <summary>
    /// One bit for each element type that gliders never aim at, so that a single AND with a cell's
    /// modifiersHash tests them all.
    /// </summary>
    private static readonly ulong _closed = ElementTable.maskOf(static element => element.gliders == GliderAim.Never);

    private readonly LevelModel _model;
    private readonly Cell _jetCell;
    private readonly List<Cell> _gliderExplodeArea;
    /// <summary>
    /// The selector's own list, not a copy, so isFree sees later reservations although the
    /// candidates don't.
    /// </summary>
    private readonly List<Cell> _reserved;

    /// <summary>The cells that can be seen and hit.</summary>
    private readonly List<Cell> _allModelCells = [];

    /// <summary>Those of them to which the glider may fly.</summary>
    private readonly List<Cell> _candidates = [];

    public GliderTargetSteps(LevelModel model, Cell jetCell, List<Cell> gliderExplodeArea, List<Cell> reserved)
    {
        _model = model;
        _jetCell = jetCell;
        _gliderExplodeArea = gliderExplodeArea;
        _reserved = reserved;
        foreach (var cell in model.getAllCells())
        {
            if (cell.isHidden() || cell.isIgnoreDamage())
                continue;
            // Kept apart from the candidates because an ingredient is looked up here even where
            // the glider may not fly to its cell.
            _allModelCells.Add(cell);
            // A candidate is not the take-off cell, lies outside the take-off blast, is not
            // reserved, and has no uncovered key. A remnant rules a cell out unless a cover on its
            // piece still gives the glider something to hit.
            if (cell != jetCell && isFree(cell) && !feelsTakeOff(cell) && !isPlainKey(cell)
                && !(hasRemnant(cell) && !cell.hasEntityModifier()))
                _candidates.Add(cell);
        }
    }

    /// <summary>The best cells for a goal; none when it is reached or out of reach.</summary>
    public List<Cell> getOffer(Target target)
    {
        if (target.isCompleted)
            return [];
        // The arms are tried from the top, so a removable goal never reaches the later ones, and
        // collectGoal only counts when the first three don't match. A goal that nothing matches
        // offers no cell.
        var offer = target switch
        {
            _ when target.isRemovable() => getOfferToRemove(target),
            _ when target.isIngredient() => getCellsBelowIngredient(target.getIngredientType()),
            _ when target.isGemCollect() =>
                withMostModifiers(coveredFirst(cell => cell.hasGem() && cell.entity!.gemColor == target.getGemColor())),
            _ => target.collectGoal switch
            {
                Target.CollectTypes.ROCKET => [.. getBonuses(BonusTypes.ROCKET_H), .. getBonuses(BonusTypes.ROCKET_V)],
                Target.CollectTypes.BONUS => coveredFirst(cell => cell.hasBonus()),
                Target.CollectTypes.JET or Target.CollectTypes.BOMB or Target.CollectTypes.RAINBOW => getBonuses(target.getBonusType()),
                Target.CollectTypes.COOKIE => withMostHp(getPieces(EntityTypes.COOKIE)),
                Target.CollectTypes.BALL => withMostHp(getPieces(EntityTypes.BALL)),
                Target.CollectTypes.CANDLE => getElements(CellModifierTypes.BASKET),
                Target.CollectTypes.PENCIL => getElements(CellModifierTypes.PENCIL),
                _ => [],
            },
        };
        // Needed because the ingredient search draws on all visible cells and on neighbours
        // fetched from the model; the other offers hold only candidates already.
        return offer.FindAll(_candidates.Contains);
    }

    /// <summary>What stands most in the way, where no goal offers a cell.</summary>
    public List<Cell> getOfferWithoutTarget()
    {
        // The steps only wrap searches, so the field is searched step by step and not beyond the
        // first that finds something. The order of the list is therefore the order of priority.
        foreach (var step in getAdditionalSteps())
            if (step() is { Count: > 0 } offer)
                return offer;
        return [];
    }

    /// <summary>
    /// Searches that go through withMostHp or withMostModifiers narrow their step to the toughest
    /// cells; the others leave all their finds to chance. The last step takes nearly any piece, but
    /// leaves out ingredients and other gliders.
    /// </summary>
    private IEnumerable<Func<List<Cell>>> getAdditionalSteps() =>
    [
        .. getSteps(GliderAim.First, getElements),
        () => getPieces(EntityTypes.ADDITIONAL_MOVES),
        .. getSteps(GliderAim.Second, type => withMostModifiers(getElements(type))),
        () => withMostHp(getPieces(EntityTypes.NUT)),
        .. getSteps(GliderAim.Third, type => withMostModifiers(getElements(type))),
        () => getCovered(EntityModifierTypes.CHAIN),
        () => getCovered(EntityModifierTypes.WINDOW),
        () => getCovered(EntityModifierTypes.ICE),
        .. getSteps(GliderAim.Obstacle, getElements),
        () => withMostHp(getPieces(EntityTypes.COOKIE)),
        () => withMostHp(getPieces(EntityTypes.BALL)),
        () => withMostHp(getPieces(EntityTypes.NO_RING_BOX)),
        () => getPieces(EntityTypes.BONUS),
        () => _candidates.FindAll(cell => cell.hasEntity() && !cell.hasIngredient() && !cell.hasBonusOfType(BonusTypes.GLIDER)),
    ];

    /// <summary>
    /// Makes one step for each element type, so types with the same aim are still ranked by their
    /// order in the table.
    /// </summary>
    private static IEnumerable<Func<List<Cell>>> getSteps(GliderAim aim, Func<CellModifierTypes, List<Cell>> find) =>
        ElementTable.typesWhere(element => element.gliders == aim).Select<CellModifierTypes, Func<List<Cell>>>(type => () => find(type));

    private List<Cell> getOfferToRemove(Target target)
    {
        if (target.isTulip())
            return withMostModifiers(getPieces(EntityTypes.TULIP));
        // Searches the footprints of the statues rather than one element type, so the candidate
        // test has to be made here, before the ranking. Otherwise a cell out of reach could hold
        // the highest score and push out those within reach.
        if (target.isHiddenStatueTarget() || target.isSpecialItemTarget())
            return withMostModifiers(collectCellsForHiddenStatue().FindAll(cell => _candidates.Contains(cell) && !cell.hasIngredient()));
        if (target.isRemovableEntityTarget())
            return withMostHp(getPieces(target.getEntityType()));
        // getCovered returns only cells with a piece, which is what the null-forgiving mark in the
        // score relies on.
        if (target.isEntityModifier())
            return withMost(getCovered(target.getEntityModifierType()),
                cell => cell.entity!.getModifierHitPoints(target.getEntityModifierType()));
        var type = target.getCellModifierType();
        // From a carpeted cell the glider heads for cells still without carpet. From a bare one
        // the goal goes on to the general case, which looks for cells that have the element.
        if (target.isCarpet() && _jetCell.hasCarpet())
            return _candidates.FindAll(cell => !cell.hasCarpet());
        // The minus turns the ranking round, so planks with the fewest hits left win: with 3, 1
        // and 1 the scores are -3, -1 and -1, and the two last are offered.
        if (target.isWoodenPlank())
            return withMost(getElements(type), cell => -cell.getModifierHitPoints(type));
        var element = ElementTable.of(type);
        if (type == CellModifierTypes.NONE || element.gliders == GliderAim.Never)
            return [];
        var cells = getElements(type);
        // A floor element under an ingredient is passed over; for other elements the ingredient
        // doesn't matter.
        return withMost(element.isFloor ? cells.FindAll(cell => !cell.hasIngredient()) : cells, cell => cell.getModifierHitPoints(type));
    }

    /// <summary>
    /// Where a blow lets an ingredient fall: its own cover, else what is under it, else what lies behind the portal
    /// that it stands on.
    /// </summary>
    private List<Cell> getCellsBelowIngredient(IngredientTypes type)
    {
        var ingredients = _allModelCells.FindAll(cell => cell.hasIngredientOfType(type));
        // A covered ingredient ends the search at once, so cells beneath uncovered ones are not
        // looked at while any cover remains.
        if (ingredients.FindAll(cell => cell.hasEntityModifier()) is { Count: > 0 } covered)
            return covered;
        var below = new List<Cell>();
        // Rows count downwards, so an ingredient at (3, 4) looks at (3, 5). At the lower edge,
        // where the model has no such cell, the ingredient adds nothing.
        foreach (var cell in ingredients)
            if (_model.getCell(cell.positionInModel + (0, 1)) is { } next && canFreeWayFor(next) && isFree(next))
                below.Add(next);
        if (below.Count > 0)
            return below;
        // Reached only when no ingredient has a useful cell beneath it. The exit is tested with
        // isFree alone here, and getOffer still drops it when it is no candidate.
        foreach (var cell in ingredients)
            if (cell.portalAdditionalData is { isInType: true } portal
                && _model.getCell(portal.supporterPosition.x, portal.supporterPosition.y) is { } exit && isFree(exit))
                below.Add(exit);
        return below;
    }

    private static bool canFreeWayFor(Cell below)
    {
        if (below.type == CellTypes.NONE || below.hasIngredient() || below.hasKey())
            return false;
        // An empty cell is worth a hit only if it has a modifier, and none of its modifiers is
        // STONE.
        if (!below.hasEntity() && (!below.hasAnyModifier() || below.hasModifier(CellModifierTypes.STONE)))
            return false;
        if ((below.modifiersHash & _closed) != 0)
            return false;
        return !hasRemnant(below);
    }

    /// <summary>The cells on which something still hides a statue or a special item.</summary>
    private List<Cell> collectCellsForHiddenStatue()
    {
        var cells = new List<Cell>();
        // Each entry is the origin of a footprint and its size: size (2, 3) at origin (4, 1)
        // covers x from 4 to 5 and y from 1 to 3.
        foreach (var (origin, size) in _model.hiddenStatuesOriginCellsPosition)
            for (var x = 0; x < size.x; x++)
                for (var y = 0; y < size.y; y++)
                    if (_model.getCell(origin + (x, y)) is { } cell
                        && cell.hasAnyModifierExcept((x, y) == (0, 0) ? _passThroughAtOrigin : _passThrough))
                        cells.Add(cell);
        return cells;
    }

    private List<Cell> getElements(CellModifierTypes type) => _candidates.FindAll(cell => cell.hasModifier(type));

    private List<Cell> getCovered(EntityModifierTypes type) =>
        _candidates.FindAll(cell => cell.entity != null && cell.entity.hasModifier(type));

    private List<Cell> getPieces(EntityTypes type) => coveredFirst(cell => cell.entity?.entityType == type);

    private List<Cell> getBonuses(BonusTypes type) => coveredFirst(cell => cell.hasBonusOfType(type));

    /// <summary>
    /// Only the covered pieces when there are any. One that a match has just destroyed is cleared away before the glider arrives.
    /// </summary>
    private List<Cell> coveredFirst(Predicate<Cell> condition)
    {
        // The condition may read cell.entity without a check only after testing it, as the gem
        // goal does with hasGem.
        var all = _candidates.FindAll(cell => !cell.entity.isDestroyed() && condition(cell));
        return all.FindAll(cell => cell.hasEntityModifier()) is { Count: > 0 } covered ? covered : all;
    }

    /// <summary>
    /// Expects cells that have a piece, as getPieces returns them; an empty cell would throw.
    /// </summary>
    private static List<Cell> withMostHp(List<Cell> cells) => withMost(cells, cell => cell.entity!.hp);

    private static List<Cell> withMostModifiers(List<Cell> cells) => withMost(cells, countHits);

    private static List<Cell> withMost(List<Cell> cells, Func<Cell, int> score)
    {
        // Max throws on an empty list of numbers, so an empty offer goes back as it is.
        if (cells.Count == 0)
            return cells;
        var best = cells.Max(score);
        // Keeps all ties: scores of 2, 5 and 5 give both cells with 5.
        return cells.FindAll(cell => score(cell) == best);
    }

    /// <summary>How many hits the cell still takes with all that is in it.</summary>
    private static int countHits(Cell cell)
    {
        // A piece with 1 hit point on an element with 2, under a cover with 1, counts 4. A statue
        // adds nothing, however many hit points it has.
        var hits = cell.entity is { } entity && entity.hasHP() ? entity.hp : 0;
        foreach (var modifier in cell.getAllModifiers())
            if (ElementTable.of(modifier.cellModifierType).picture != ElementPicture.Statue)
                hits += modifier.hp;
        foreach (var cover in cell.getAllEntityModifiers())
            hits += cover.hp;
        return hits;
    }

    private bool isFree(Cell cell) => !_gliderExplodeArea.Contains(cell) && !_reserved.Contains(cell);

    /// <summary>Two cells straight away, wallpaper and windows are hit by the take-off already.</summary>
    private bool feelsTakeOff(Cell cell)
    {
        var way = cell.positionInModel - _jetCell.positionInModel;
        // The four offsets are tested as one pattern before the modifier check applies, so both
        // conditions must hold. A cell two steps away without wallpaper or window stays a
        // candidate.
        return way is (0, 2) or (0, -2) or (2, 0) or (-2, 0) && (cell.hasModifier(CellModifierTypes.WALLPAPER) || cell.hasWindow());
    }

    private static bool isPlainKey(Cell cell) => cell.hasKey() && !cell.hasEntityModifier();

    private static bool hasRemnant(Cell cell) => cell.getAllModifiers().Exists(static element => element.isRemnant);
}
