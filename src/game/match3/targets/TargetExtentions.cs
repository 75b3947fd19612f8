/*
 * Derives the panel icon of a goal, and whether its pieces fly there, from the goal's type and its
 * collect or remove value. getView branches on the type first, then asks getCollectPicture or
 * getRemovePicture for a path and loads the sprite. Special items are the exception: their sprite
 * comes from a service, and without that service the icon is null, with no fallback to a path.
 */
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.View;
using Velmora.Game.Rooms.Scene.Data;
using static Velmora.Game.Core.Constants.ApplicationConstants;
using static Velmora.Game.Match3.Targets.Target;

namespace Velmora.Game.Match3.Targets;

/// <summary>How a goal looks on the panel, and whether what counts for it flies there.</summary>
public static class TargetExtentions
{
    /// <summary>What is only hit, or goes off by itself, counts at once.</summary>
    public static bool canBeVisualizedAsFlownObject(this Target target) => target.type == Types.REMOVE
        ? target.removeGoal is RemoveTypes.TULIP or RemoveTypes.RING_BOX
            || ElementTable.of(target.getCellModifierType()).goal is { fliesThere: true }
        : !target.isBonusCollect();

    public static bool isStatue(this Target target) => target.removes(RemoveTypes.HIDDEN_STATUE);

    public static bool isSpecialItem(this Target target) => target.removes(RemoveTypes.SPECIAL_ITEM);

    public static bool isCarpet(this Target target) => target.removes(RemoveTypes.CARPET);

    public static bool isWoodenPlank(this Target target) => target.removes(RemoveTypes.WOODEN_PLANK);

    /// <summary>The icon of the goal; null for those that have none.</summary>
    public static Sprite? getView(this Target target) => target.type switch
    {
        Types.COLLECT when getCollectPicture(target) is { } picture => Sprites.load(picture),
        Types.REMOVE when target.isSpecialItem() => GameAround.services is { } services && services.hasService<ISpecialItemDataProvider>()
            ? services.getService<ISpecialItemDataProvider>().getSprite()
            : null,
        Types.REMOVE when getRemovePicture(target) is { } picture => Sprites.load(picture),
        _ => null,
    };

    /// <summary>
    /// Type and goal must both match. createTargetByType stores the subtype as removeGoal for every
    /// type but COLLECT, so a goal of type NONE with subtype 10 passes isHiddenStatueTarget, yet
    /// isStatue is false.
    /// </summary>
    private static bool removes(this Target target, RemoveTypes goal) => target.isRemovable() && target.removeGoal == goal;

    /// <summary>
    /// The path ends in a group digit and the number of the kind: RED_GEM is colour 1 and gives
    /// entity_11, MULTICOLOR_GEM gives entity_17. BONUS needs its own picture because getBonusType
    /// returns NONE for it.
    /// </summary>
    private static string? getCollectPicture(Target target) => target.collectGoal switch
    {
        >= CollectTypes.RED_GEM and <= CollectTypes.MULTICOLOR_GEM => $"{ENTITIES_FOLDER}entity_1{(int)target.getGemColor()}",
        CollectTypes.INGREDIENT_1 or CollectTypes.INGREDIENT_2 => $"{ENTITIES_FOLDER}entity_3{(int)target.getIngredientType()}",
        CollectTypes.BONUS => BOOSTER_TEXTURES_FOLDER + "bonus_goal",
        CollectTypes.ROCKET or CollectTypes.JET or CollectTypes.BOMB or CollectTypes.RAINBOW =>
            $"{ENTITIES_FOLDER}entity_2{(int)target.getBonusType()}",
        CollectTypes.CANDLE => CELLS_FOLDER + "Basket/candle_goal",
        CollectTypes.PENCIL => CELLS_FOLDER + "Pencil/pencil_goal",
        CollectTypes.BALL => ENTITIES_FOLDER + "Balls/ball_goal_1",
        CollectTypes.CRYSTAL => ENTITIES_FOLDER + "Crystal/crystals_goal",
        CollectTypes.COOKIE => ENTITIES_FOLDER + "entity_41",
        _ => null,
    };

    /// <summary>
    /// Goals not named here take their icon from the element table, which also receives the level's
    /// number of colours; an element without a goal entry gives null, and so no icon.
    /// </summary>
    private static string? getRemovePicture(Target target) => target.removeGoal switch
    {
        RemoveTypes.CHAIN => ENTITIES_FOLDER + "Modifiers/mod_21",
        RemoveTypes.ICE => ENTITIES_FOLDER + "Modifiers/mod_11",
        RemoveTypes.TULIP => ENTITIES_FOLDER + "entity_51",
        RemoveTypes.NUT => ENTITIES_FOLDER + "entity_83",
        RemoveTypes.RING_BOX => ENTITIES_FOLDER + "ring_goal",
        _ => ElementTable.of(target.getCellModifierType()).goal?.getIcon(target.colorLimit),
    };
}
