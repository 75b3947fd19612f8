/*
 * Answers questions about a piece from its kind, subtype, covers and behaviour flags, and holds a
 * few helpers that change it. The tests build on one another: isBomb asks isCurrentBonus, which
 * asks isBonus, so a change to a small one reaches further. Entity leans on them in turn; its
 * isBlocked uses isBlockByModifiers and its park uses dropEntityState. The only state kept here is
 * the table of bonus pairs, filled once by buildDoubleTypes and read through getDoubleBonusType.
 */
using static Velmora.Game.Match3.Model.EntityTypes;

namespace Velmora.Game.Match3.Model;

/// <summary>What a piece is, and what may be done with it.</summary>
public static class EntityExtMethods
{
    /// <summary>By the two bonus kinds; the order of the two makes no difference.</summary>
    private static readonly DoubleBonusTypes[,] doubleTypes = buildDoubleTypes();

    public static bool isGem(this Entity entity) => entity.entityType == GEM;

    /// <summary>A bonus with a kind; the empty shell of a bonus is none.</summary>
    public static bool isBonus(this Entity entity) => entity.entityType == BONUS && entity.subtype != 0;

    public static bool isIngredient(this Entity entity) => entity.entityType == INGREDIENT;

    public static bool isCookie(this Entity entity) => entity.entityType == COOKIE;

    public static bool isTulip(this Entity entity) => entity.entityType == TULIP;

    public static bool isAdditionalMovesBonus(this Entity entity) => entity.entityType == ADDITIONAL_MOVES;

    public static bool isKey(this Entity entity) => entity.entityType == KEY;

    /// <summary>
    /// False is no leave to swap: a crystal or a tulip gives false here and is still refused by
    /// canBeSwiched.
    /// </summary>
    public static bool isNotSwitchable(this Entity entity) => entity.entityType == KEY;

    public static bool isNut(this Entity entity) => entity.entityType == NUT;

    public static bool isRingBox(this Entity entity) => entity.entityType is RING_BOX or NO_RING_BOX;

    public static bool isBall(this Entity entity) => entity.entityType == BALL;

    public static bool isCrystal(this Entity entity) => entity.entityType == CRYSTAL;

    /// <summary>
    /// The type must be tested first, because the same subtype number means a colour on a gem.
    /// </summary>
    public static bool isRocket(this Entity entity) => entity.entityType == BONUS && isRocket((BonusTypes)entity.subtype);

    public static bool isRocket(BonusTypes bonusType) => bonusType is BonusTypes.ROCKET_V or BonusTypes.ROCKET_H;

    public static bool isBomb(this Entity entity) => entity.isCurrentBonus(BonusTypes.BOMB);

    public static bool isCurrentType(this Entity entity, EntityTypes type) => entity.entityType == type;

    /// <summary>
    /// Asking for NONE gives false even on an empty shell, since isBonus demands a subtype other
    /// than 0.
    /// </summary>
    public static bool isCurrentBonus(this Entity entity, BonusTypes typeToCheck) => entity.isBonus() && entity.subtype == (int)typeToCheck;

    public static bool isCurrentIngredient(this Entity entity, IngredientTypes type) =>
        entity.isIngredient() && entity.subtype == (int)type;

    /// <summary>Only gems count, balls do not.</summary>
    public static bool isCurrentColor(this Entity entity, GemColors colorToCheck) => entity.isGem() && entity.subtype == (int)colorToCheck;

    /// <summary>
    /// Answers for balls as well as gems, unlike isCurrentColor, and gives NONE for kinds without a
    /// colour.
    /// </summary>
    public static GemColors entityColorFast(this Entity entity) => entity.gemColor;

    public static bool hasAnyModifier(this Entity entity) => entity.getCountOfModifiers() > 0;

    /// <summary>The hit points of a cover, -1 without it.</summary>
    public static int getModifierHitPoints(this Entity entity, EntityModifierTypes type) => entity.getModifierByType(type)?.hp ?? -1;

    /// <summary>
    /// Ice counts here although isCanFall ignores it, so a frozen piece is blocked and yet falls.
    /// </summary>
    public static bool isBlockByModifiers(this Entity entity) =>
        entity.hasModifier(EntityModifierTypes.ICE) || entity.hasModifier(EntityModifierTypes.CHAIN)
        || entity.hasModifier(EntityModifierTypes.WINDOW);

    public static bool canBeInCombination(this Entity entity) => entity.entityType is GEM or BALL;

    /// <summary>
    /// Looks at the cover alone, not at the kind, which canBeInCombination tests; a gem under ice
    /// or a chain still passes.
    /// </summary>
    public static bool canBeMached(this Entity entity) => !entity.hasModifier(EntityModifierTypes.WINDOW);

    /// <summary>Ice falls with its piece; a chain or a window holds it.</summary>
    public static bool isCanFall(this Entity entity) =>
        !entity.hasModifier(EntityModifierTypes.CHAIN) && !entity.hasModifier(EntityModifierTypes.WINDOW);

    /// <summary>
    /// One cover of whatever type forbids the swap. BONUS goes through isBonus instead of the list,
    /// so that an empty shell is refused. Falling and destroyed pieces are not sorted out here.
    /// </summary>
    public static bool canBeSwiched(this Entity entity) =>
        !entity.hasAnyModifier()
        && (entity.isBonus()
            || entity.entityType is GEM or INGREDIENT or COOKIE or ADDITIONAL_MOVES or NUT or RING_BOX or NO_RING_BOX or BALL);

    public static bool canShuffle(this Entity entity) => entity.isGem() && !entity.hasAnyModifier();

    /// <summary>
    /// False for null and for a disposed piece too, so false does not mean that the piece can be
    /// used.
    /// </summary>
    public static bool isDestroyed(this Entity? entity) => entity is { isDisposed: false, behaveComponent.isDestroyed: true };

    /// <summary>
    /// An absent piece counts as blocked, so a cell's entity can be passed in without a null test.
    /// </summary>
    public static bool isBlockedForAction(this Entity? entity) => entity == null || entity.isBlockedForActionWithoutNullCheck();

    public static bool isBlockedForActionWithoutNullCheck(this Entity entity) =>
        entity.behaveComponent.isFalling || entity.behaveComponent.isDestroyed;

    /// <summary>A falling bonus can still go off.</summary>
    public static bool isBlockedForBonusAction(this Entity? entity) => entity == null || entity.behaveComponent.isDestroyed;

    /// <summary>The kinds whose hit points count hits. A ball keeps some too, but is none of them.</summary>
    public static bool hasHP(this Entity entity) => hasHP(entity.entityType);

    /// <summary>
    /// EntityCreator.getHP relies on this list: a cookie with subtype 3 and no hit points given
    /// starts with 3, while a gem gets 0. A kind added here therefore has its subtype read as hit
    /// points.
    /// </summary>
    public static bool hasHP(EntityTypes entityType) => entityType is COOKIE or NUT or RING_BOX or NO_RING_BOX;

    /// <summary>
    /// Lasting and decided by kind; the timed immunity of a fresh bonus is a separate flag in the
    /// behaviour component.
    /// </summary>
    public static bool isImmuneToDamage(this Entity entity) => entity.entityType is INGREDIENT or KEY;

    /// <summary>Whether a hit reaches the covers: a direct one always, one from a neighbour only a window on top.</summary>
    public static bool isModifiersCanTakeDamage(this Entity entity, bool asNeighborDestroy) =>
        asNeighborDestroy
            ? entity.getHigestModifier()?.entityModifierType == EntityModifierTypes.WINDOW
            : entity.hasAnyModifier();

    /// <summary>Makes the piece ready for another use, or another life as something else.</summary>
    public static void dropEntityState(this Entity entity)
    {
        // Cleared through the setter because modifyEntity has already changed the type by now: a
        // flag left on would make the getter log an error once the piece is no bonus. The fall
        // flags and the immunity stay, so a piece that is changed in mid-fall goes on falling;
        // park clears those itself.
        entity.isBonusActive = false;
        entity.behaveComponent.setIsDestroyedFlag(false);
        entity.behaveComponent.setIsBonusActivatedFlag(false);
        entity.behaveComponent.setIsBallDamagedFlag(false);
        entity.behaveComponent.setIsCatchedByIngredientCatcherFlag(false);
    }

    /// <summary>Shows the piece in the middle of a cell at once.</summary>
    public static void setEntityParentAndStartPosition(this Entity entity, Cell? parentCell)
    {
        // Moves the view only. The piece's cell property is left as it was, so the caller has to
        // assign the piece to its cell.
        if (parentCell != null)
            entity.viewComponent?.placeInCell(entity, parentCell);
    }

    public static void setEntityModifiers(this Entity entity, EntityModifiersVO vo)
    {
        // Removes no earlier covers. Entity.initialize must have run before, as it empties or
        // creates the pool; without a pool addModifier silently does nothing.
        foreach (var modifier in vo.modifiers)
            entity.addModifier(modifier);
    }

    public static bool tryToGetModifierByType(this Entity? entity, EntityModifierTypes modifierType, out EntityModifier? entityModifier)
    {
        // A null piece ends like a missing cover: the out value is null and the answer false.
        entityModifier = entity?.getModifierByType(modifierType);
        return entityModifier != null;
    }

    /// <summary>Other bonuses spare a fresh bonus for that many seconds.</summary>
    public static void setAsImmuneForDamageForAWhile(this Entity entity, float time) => entity.beImmuneForDamage(time);

    /// <summary>
    /// Both kinds are checked against the table's bounds, so a number cast from a bad subtype gives
    /// NONE instead of an index error.
    /// </summary>
    internal static DoubleBonusTypes getDoubleBonusType(BonusTypes first, BonusTypes second) =>
        first is > BonusTypes.NONE and < BonusTypes.MAX && second is > BonusTypes.NONE and < BonusTypes.MAX
            ? doubleTypes[(int)first, (int)second]
            : DoubleBonusTypes.NONE;

    private static DoubleBonusTypes[,] buildDoubleTypes()
    {
        // New entries are 0, which is NONE, so a pair that is not added below has no joint effect.
        var table = new DoubleBonusTypes[(int)BonusTypes.MAX, (int)BonusTypes.MAX];
        add(BonusTypes.BOMB, BonusTypes.BOMB, DoubleBonusTypes.BOMB_BOMB);
        add(BonusTypes.ROCKET_H, BonusTypes.BOMB, DoubleBonusTypes.ROCKET_BOMB);
        add(BonusTypes.ROCKET_V, BonusTypes.BOMB, DoubleBonusTypes.ROCKET_BOMB);
        // All three rocket pairings share one result, so which way each rocket pointed is lost.
        add(BonusTypes.ROCKET_H, BonusTypes.ROCKET_H, DoubleBonusTypes.ROCKET_ROCKET);
        add(BonusTypes.ROCKET_V, BonusTypes.ROCKET_V, DoubleBonusTypes.ROCKET_ROCKET);
        add(BonusTypes.ROCKET_H, BonusTypes.ROCKET_V, DoubleBonusTypes.ROCKET_ROCKET);
        add(BonusTypes.GLIDER, BonusTypes.GLIDER, DoubleBonusTypes.JET_JET);
        add(BonusTypes.GLIDER, BonusTypes.BOMB, DoubleBonusTypes.JET_BOMB);
        // Here the rocket's direction is kept, with one result for each, whereas the rainbow pairs
        // below merge both directions.
        add(BonusTypes.GLIDER, BonusTypes.ROCKET_H, DoubleBonusTypes.JET_ROCKET_H);
        add(BonusTypes.GLIDER, BonusTypes.ROCKET_V, DoubleBonusTypes.JET_ROCKET_V);
        add(BonusTypes.RAINBOW, BonusTypes.RAINBOW, DoubleBonusTypes.RAINBOW_RAINBOW);
        add(BonusTypes.RAINBOW, BonusTypes.BOMB, DoubleBonusTypes.RAINBOW_BOMB);
        add(BonusTypes.RAINBOW, BonusTypes.GLIDER, DoubleBonusTypes.RAINBOW_JET);
        add(BonusTypes.RAINBOW, BonusTypes.ROCKET_H, DoubleBonusTypes.RAINBOW_ROCKET);
        add(BonusTypes.RAINBOW, BonusTypes.ROCKET_V, DoubleBonusTypes.RAINBOW_ROCKET);
        return table;

        void add(BonusTypes a, BonusTypes b, DoubleBonusTypes combination)
        {
            // Written both ways round, so (GLIDER, BOMB) and (BOMB, GLIDER) both find JET_BOMB;
            // for two equal kinds both writes hit the same entry.
            table[(int)a, (int)b] = combination;
            table[(int)b, (int)a] = combination;
        }
    }
}
