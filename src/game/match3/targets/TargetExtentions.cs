using Velmora.Game.Match3.View;
using Velmora.Game.Rooms.Scene.Data;
using static Velmora.Game.Match3.Targets.Target;

namespace Velmora.Game.Match3.Targets;

/// <summary>How a goal looks on the panel, and whether what counts for it flies there.</summary>
public static class TargetExtentions
{
    private const string ENTITIES = "Textures/GameField/Entities/";
    private const string CELLS = "Textures/GameField/Cells/";
    private const string MODIFIERS = CELLS + "Modifiers/";

    /// <summary>What is only hit, or goes off by itself, counts at once.</summary>
    public static bool canBeVisualizedAsFlownObject(this Target target) => target.type == Types.REMOVE
        ? target.removeGoal is RemoveTypes.HIDDEN_STATUE or RemoveTypes.TULIP or RemoveTypes.CAT or RemoveTypes.RING_BOX or RemoveTypes.SPECIAL_ITEM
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

    private static bool removes(this Target target, RemoveTypes goal) => target.isRemovable() && target.removeGoal == goal;

    private static string? getCollectPicture(Target target) => target.collectGoal switch
    {
        >= CollectTypes.RED_GEM and <= CollectTypes.MULTICOLOR_GEM => $"{ENTITIES}entity_1{(int)target.getGemColor()}",
        CollectTypes.INGREDIENT_1 or CollectTypes.INGREDIENT_2 => $"{ENTITIES}entity_3{(int)target.getIngredientType()}",
        CollectTypes.BONUS => "Textures/GameField/Boosters/bonus_goal",
        CollectTypes.ROCKET or CollectTypes.JET or CollectTypes.BOMB or CollectTypes.RAINBOW => $"{ENTITIES}entity_2{(int)target.getBonusType()}",
        CollectTypes.CANDLE => CELLS + "Basket/candle_goal",
        CollectTypes.PENCIL => CELLS + "Pencil/pencil_goal",
        CollectTypes.BALL => ENTITIES + "Balls/ball_goal_1",
        CollectTypes.CRYSTAL => ENTITIES + "Crystal/crystals_goal",
        CollectTypes.COOKIE => ENTITIES + "entity_41",
        _ => null,
    };

    private static string? getRemovePicture(Target target) => target.removeGoal switch
    {
        RemoveTypes.CHAIN => ENTITIES + "Modifiers/mod_21",
        RemoveTypes.ICE => ENTITIES + "Modifiers/mod_11",
        RemoveTypes.TULIP => ENTITIES + "entity_51",
        RemoveTypes.NUT => ENTITIES + "entity_83",
        RemoveTypes.RING_BOX => ENTITIES + "ring_goal",
        RemoveTypes.BOTTLE => MODIFIERS + "bottle",
        RemoveTypes.BOTTLE_V2 => MODIFIERS + "bottle_v2_MULTICOLOR_3",
        RemoveTypes.HIDDEN_STATUE => MODIFIERS + "mod_51_21",
        RemoveTypes.COLORED_WOOD_BOX => MODIFIERS + "colorBox",
        RemoveTypes.PIE => $"{MODIFIERS}spinner_{Math.Clamp(target.colorLimit, 4, 6)}",
        RemoveTypes.CAT => MODIFIERS + "mod_190",
        RemoveTypes.FLOWER_BOX => MODIFIERS + "flowerbox1",
        RemoveTypes.BOMB_PIE => MODIFIERS + "bomb_pie",
        RemoveTypes.CARPET => MODIFIERS + "carpet",
        RemoveTypes.WOODEN_PLANK => MODIFIERS + "wooden_plank",
        RemoveTypes.CAT_BUSH => MODIFIERS + "cat_bush_5",
        RemoveTypes.WOOD_BOX or RemoveTypes.WALLPAPER or RemoveTypes.BASKET or RemoveTypes.PARQUET or RemoveTypes.OIL or RemoveTypes.GRASS =>
            $"{MODIFIERS}mod_{(int)target.getCellModifierType()}1",
        _ => null,
    };
}
