/*
 * Keeps the elements of one cell or piece in a list, with a bit mask beside it that tells whether
 * a kind is present without a walk. Adding gives an element its layer and sorting order before it
 * joins the list; hits and single removals then go through find, damage and remove, which keep
 * list, mask and view in step. The type argument decides whether a stored type number is read as a
 * cell kind or a cover kind. Views are optional, so the pool also works without them.
 */
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Descriptions;

namespace Velmora.Game.Match3.Model;

/// <summary>
/// The layered elements of one cell or piece, in the order in which they came; at most one of each kind.
/// </summary>
public sealed class ModifiersPool<T> where T : Modifier
{
    public const float BASE_MODIFIER_DESTROY_TIME = 2;
    public const float FLOWER_BOX_DESTROY_TIME = 0.2f;

    /// <summary>
    /// Fixed once for each type argument. The comparison is exact, so a subclass of EntityModifier
    /// would be treated as a cell element.
    /// </summary>
    private static readonly bool _holdsCovers = typeof(T) == typeof(EntityModifier);

    /// <summary>Raised after a hit and after a removal.</summary>
    public event Action? onDataChanged;

    /// <summary>
    /// The live list, not a copy: changing it directly would leave modifiersHash out of step, and
    /// lookups ask the mask first.
    /// </summary>
    public List<T> modifiersPool { get; } = [];

    /// <summary>One bit for each kind that is here.</summary>
    public ulong modifiersHash { get; private set; }

    /// <summary>
    /// The caller must see to it that the kind is not here yet and that its number lies in 0 to 63.
    /// Two elements of a kind would share one bit, which the first removal clears, and a shift by
    /// 64 wraps round to bit 0.
    /// </summary>
    public void addModifier(T modifier)
    {
        modifier.modifierLayer = _holdsCovers
            ? ModifierLayerHelper.getEntityModifierLayer(modifier.entityModifierType)
            : ModifierLayerHelper.getCellModifierLayer(modifier.cellModifierType);
        // Needs the layer set just before, and must run before the element is added, or it would
        // count itself.
        modifier.sortingOrder = getSortingOrderForModifier(modifier);
        modifiersPool.Add(modifier);
        modifiersHash |= 1UL << modifier.type;
        modifier.modifierView?.onAdded(modifier);
    }

    public void removeModifier(EntityModifierTypes type, float viewDestroyDelay) => remove((int)type, viewDestroyDelay);

    public void removeModifier(CellModifierTypes type) => remove((int)type, getModifierAnimationLenght(type));

    /// <summary>Forgets the elements and leaves their pictures alone.</summary>
    public void clear()
    {
        modifiersPool.Clear();
        modifiersHash = 0;
    }

    /// <summary>
    /// Removes the views without delay and does not raise onDataChanged. A view must not change the
    /// pool from onRemoved, as that would break the loop.
    /// </summary>
    public void destroyAllModifiers()
    {
        foreach (var modifier in modifiersPool)
            destroyView(modifier, 0);
        clear();
    }

    /// <summary>Takes one hit point off a cover.</summary>
    public void damageModifier(EntityModifierTypes type, Cell? cell) =>
        damage((int)type, cell, true, BASE_MODIFIER_DESTROY_TIME);

    /// <summary>Takes one hit point off an element of a cell.</summary>
    public void damageModifier(CellModifierTypes type, Cell? cell) =>
        damage((int)type, cell, canBeDestroyed(type), getModifierAnimationLenght(type));

    public void setModifierHp(CellModifierTypes type, int hp)
    {
        if (getModifierByType(type) is not { } modifier)
            return;
        modifier.hp = hp;
        modifier.modifierView?.onHit(modifier, null, true);
        // Below 1 the element goes whatever canBeDestroyed says, unlike after a hit. Only this
        // path raises onDataChanged.
        if (hp < 1)
            removeModifier(type);
    }

    /// <summary>Whether it goes with its last hit point.</summary>
    public bool canBeDestroyed(CellModifierTypes type) => ElementTable.of(type).wearsOut;

    public T? getModifierByType(EntityModifierTypes type) => find((int)type);

    public T? getModifierByType(CellModifierTypes type) => find((int)type);

    /// <summary>The first element, in the pool's own order, that is of one of the kinds.</summary>
    public Modifier? getModifierByTypes(CellModifierTypes[] types)
    {
        foreach (var modifier in modifiersPool)
            if (Array.IndexOf(types, modifier.cellModifierType) >= 0)
                return modifier;
        return null;
    }

    public ColoredWoodBoxColor getColoredWoodBoxColor(CellModifierTypes type) =>
        getModifierByType(type)?.coloredWoodBoxColor ?? ColoredWoodBoxColor.NONE;

    public bool isContainModifier(EntityModifierTypes type) => (modifiersHash & 1UL << (int)type) != 0;

    public bool isContainModifier(CellModifierTypes type) => (modifiersHash & 1UL << (int)type) != 0;

    public bool isContainModifier(CellModifierTypes[] modifierTypes)
    {
        foreach (var type in modifierTypes)
            if (isContainModifier(type))
                return true;
        return false;
    }

    /// <summary>The element drawn on top; for covers.</summary>
    public T? getHigestModifier()
    {
        T? highest = null;
        foreach (var modifier in modifiersPool)
            if (highest == null || modifier.sortingOrder > highest.sortingOrder)
                highest = modifier;
        return highest;
    }

    /// <summary>The element on top, some kinds left aside; for cells.</summary>
    public T? getHigestModifier(CellModifierTypes[]? exceptedTypes)
    {
        T? highest = null;
        var highestOrder = 0;
        foreach (var modifier in modifiersPool)
        {
            var order = getCellModifierOrder(modifier.cellModifierType);
            // Of equal orders the earlier element wins. The null test lets the first candidate in
            // even when its order is 0 or less.
            if (highest != null && order <= highestOrder)
                continue;
            // Skipped before highestOrder moves, so an excepted element hides nothing: orders 3, 7
            // and 5 with the 7 excepted pick 3, then 5.
            if (exceptedTypes != null && Array.IndexOf(exceptedTypes, modifier.cellModifierType) >= 0)
                continue;
            highest = modifier;
            highestOrder = order;
        }
        return highest;
    }

    public int getCellModifierOrder(CellModifierTypes modifierType) => ModifierLayerHelper.getSortingOrderForModifier(modifierType);

    public List<T> getModifiersOnLayer(Modifier.ModifierLayers layer) => modifiersPool.FindAll(m => m.modifierLayer == layer);

    /// <summary>The order that the next element on the same layer gets.</summary>
    public int getSortingOrderForModifier(Modifier modifier)
    {
        // The start of the layer plus the number already on it: a third element on MIDDLE gets 10
        // + 2 = 12.
        var order = ModifierLayerHelper.getStartingSOByLayer(modifier.modifierLayer);
        foreach (var other in modifiersPool)
            if (other.modifierLayer == modifier.modifierLayer)
                order++;
        return order;
    }

    /// <summary>Statues and special items keep the order that their picture brings.</summary>
    public static bool hasOrderToBeOverridden(Modifier modifier) =>
        _holdsCovers || ElementTable.of(modifier.cellModifierType).picture != ElementPicture.Statue;

    /// <summary>How long the picture of a removed element stays, in seconds.</summary>
    public static float getModifierAnimationLenght(CellModifierTypes type) => ElementTable.of(type).fadeTime;

    public void updateAllModifiersAnimatorStates()
    {
        foreach (var modifier in modifiersPool)
            modifier.modifierView?.onHit(modifier, null, false);
    }

    public void updateModifierViewState(T modifier, Cell? cell) => modifier.modifierView?.refresh(modifier, cell);

    public void changeModifiersViewForPortal(bool isPortalIn)
    {
        var state = isPortalIn ? Modifier.ModifierEffectAnimationStates.PORTAL_IN : Modifier.ModifierEffectAnimationStates.PORTAL_OUT;
        foreach (var modifier in modifiersPool)
            modifier.modifierView?.onPortal(modifier, state);
    }

    private T? find(int type)
    {
        if ((modifiersHash & 1UL << type) == 0)
            return null;
        foreach (var modifier in modifiersPool)
            if (modifier.type == type)
                return modifier;
        return null;
    }

    private void damage(int type, Cell? cell, bool canBeDestroyed, float viewDestroyDelay)
    {
        if (find(type) is not { } modifier)
            return;
        modifier.hp--;
        modifier.modifierView?.onHit(modifier, cell, true);
        // An element that does not wear out stays in the pool with 0 or fewer hit points. The view
        // hears of the hit first, because remove detaches it.
        if (canBeDestroyed && modifier.hp < 1)
            remove(type, viewDestroyDelay);
        // After a last hit this is the second call, since remove has already raised the event.
        onDataChanged?.Invoke();
    }

    private void remove(int type, float viewDestroyDelay)
    {
        if (find(type) is not { } modifier)
            return;
        // List and mask change before the view and the listeners are told, so both find the pool
        // without the element.
        modifiersPool.Remove(modifier);
        modifiersHash &= ~(1UL << type);
        destroyView(modifier, viewDestroyDelay);
        onDataChanged?.Invoke();
    }

    private static void destroyView(T modifier, float delay)
    {
        // Detached before the call, so the element holds no view while onRemoved runs, and a
        // repeated call does nothing.
        var view = modifier.modifierView;
        modifier.modifierView = null;
        view?.onRemoved(modifier, delay);
    }
}
