using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Game.Match3.Elements;

/// <summary>Leads from the kind of an element to its description.</summary>
public static class ElementTable
{
    private static readonly CellModifierTypes[] _types = Enum.GetValues<CellModifierTypes>();

    /// <summary>By type. Numbers without a name answer like no element at all.</summary>
    private static readonly ElementDescription[] _descriptions = [.. Enumerable.Range(0, (int)_types.Max() + 1)
        .Select(static number => describe(Enum.IsDefined((CellModifierTypes)number) ? (CellModifierTypes)number : NONE))];

    /// <summary>By goal.</summary>
    private static readonly CellModifierTypes[] _removed =
        [.. Enumerable.Range(0, (int)Enum.GetValues<Target.RemoveTypes>().Max() + 1)
            .Select(static goal => typesWhere(element => element.goal?.type == (Target.RemoveTypes)goal).FirstOrDefault())];

    public static ElementDescription of(CellModifierTypes type) =>
        (uint)type < (uint)_descriptions.Length ? _descriptions[(int)type] : _descriptions[0];

    /// <summary>The element that a goal asks to remove, NONE for goals that ask for something else.</summary>
    public static CellModifierTypes removedFor(Target.RemoveTypes goal) => (uint)goal < (uint)_removed.Length ? _removed[(int)goal] : NONE;

    /// <summary>The kinds of which something is true.</summary>
    public static CellModifierTypes[] typesWhere(Func<ElementDescription, bool> condition) =>
        Array.FindAll(_types, type => condition(of(type)));

    /// <summary>The kinds of which something is true, as one bit for each, to be compared with <see cref="Cell.modifiersHash"/>.</summary>
    public static ulong maskOf(Func<ElementDescription, bool> condition) =>
        typesWhere(condition).Aggregate(0UL, static (mask, type) => mask | 1UL << (int)type);

    // A new type doesn't compile until its description is named here.
#pragma warning disable CS8524 // All numbers up to the last have a name.
    private static ElementDescription describe(CellModifierTypes type) => type switch
    {
        NONE => Marks.MarkElements.nothing,
        STONE => Marks.MarkElements.stone,
        PARQUET => Floors.FloorElements.parquet,
        WALLPAPER => Wallpaper.WallpaperElement.description,
        WOOD_BOX => WoodBoxes.WoodBoxElement.description,
        HIDDEN_STATUE => Statues.StatueElements.hiddenStatue,
        PORTAL => Marks.MarkElements.portal,
        WALL => Marks.MarkElements.wall,
        BOTTLE => Bottles.BottleElements.bottle,
        BASKET => Baskets.BasketElement.description,
        INITIAL_GENERATION_BLOCKER => Marks.MarkElements.initialGenerationBlocker,
        FALL_DOOR => Marks.MarkElements.fallDoor,
        TILES => Floors.FloorElements.tiles,
        INGREDIENT_CATCH => Marks.MarkElements.ingredientCatcher,
        COLORED_WOOD_BOX => ColoredBoxes.ColoredBoxElement.description,
        PENCIL => Pencils.PencilElement.description,
        PIE => Pies.PieElements.pie,
        CHEST => Chests.ChestElement.description,
        GENERATOR => Generators.SourceElements.generator,
        CAT => Cats.CatElement.description,
        OIL => Oil.OilElement.description,
        COLORED_WALL => ColoredWalls.ColoredWallElement.description,
        FLOWER_BOX => FlowerBoxes.FlowerBoxElement.description,
        BOMB_PIE => Pies.PieElements.bombPie,
        BOTTLE_V2 => Bottles.BottleElements.jar,
        BOTTLE_V2_TS => Bottles.BottleElements.landing,
        CARPET => Carpet.CarpetElement.description,
        WOODEN_PLANK => Planks.WoodenPlankElement.description,
        BIRD_HOUSE => BirdHouses.BirdHouseElements.description,
        CAT_BUSH => CatBushes.CatBushElement.description,
        BIRD_HOUSE_TS => BirdHouses.BirdHouseElements.landing,
        GRASS => Floors.FloorElements.grass,
        SPAWNER => Generators.SourceElements.spawner,
        SPECIAL_ITEM => Statues.StatueElements.specialItem,
        SPECIAL_ITEM_TILE => Statues.StatueElements.specialItemTile,
    };
#pragma warning restore CS8524
}
