using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Descriptions;

namespace Velmora.Game.Match3.Model;

/// <summary>Copies of stored elements for the running level, and questions about their kinds.</summary>
public static class ModifierExtMethods
{
    private static readonly CellModifierTypes[] modifiersAllowToPlaceGem =
        ElementTable.typesWhere(static element => element.room.HasFlag(PieceRoom.Gloves));

    /// <summary>A cell element of its own, which shares the nested records with the reference.</summary>
    public static CellModifier copyAsCellModifier(Modifier referenceModifier)
    {
        var copy = copy<CellModifier>(referenceModifier);
        copy.group = referenceModifier.group;
        copy.disabledGrass = referenceModifier.disabledGrass;
        return copy;
    }

    /// <summary>A cover of its own, which shares the nested records with the reference.</summary>
    public static EntityModifier copyAsEntityModifier(Modifier referenceModifier)
    {
        var copy = copy<EntityModifier>(referenceModifier);
        copy._coloredWoodBoxColor = referenceModifier.coloredWoodBoxColor;
        return copy;
    }

    public static bool isGiftBox(CellModifierTypes cellModifierType) =>
        cellModifierType is CellModifierTypes.BOTTLE or CellModifierTypes.BOTTLE_V2;

    /// <summary>The elements that a piece may be put on. The array is shared: read it only.</summary>
    public static CellModifierTypes[] getModifiersWichAllowToPlaceGem() => modifiersAllowToPlaceGem;

    private static T copy<T>(Modifier reference) where T : Modifier, new() => new()
    {
        type = reference.type,
        hp = reference.hp,
        size = reference.size,
        color = reference.color,
        bottleDrops = reference.bottleDrops,
        bottleV2Drops = reference.bottleV2Drops,
        generatorDrop = reference.generatorDrop,
        catBushGrassGradation = reference.catBushGrassGradation,
        spawnerDrop = reference.spawnerDrop,
        portalData = reference.portalData,
        coloredWallTarget = reference.coloredWallTarget,
        chestRewardId = reference.chestRewardId,
    };
}
