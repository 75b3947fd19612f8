using Velmora.Game.Match3.Elements;

namespace Velmora.Game.Match3.Model;

/// <summary>On which layer each element lies, and which of several on one cell is on top.</summary>
public static class ModifierLayerHelper
{
    public const int UNDEFINED_LAYER_STARTING_SO = 6;
    public const int HIDDEN_ST_LAYER_STARTING_SO = 2;
    public const int BOTTOM_LAYER_STARTING_SO = 3;
    public const int MIDDLE_LAYER_STARTING_SO = 10;
    public const int PORTAL_LAYER_STARTING_SO = 11;
    public const int TOP_LAYER_STARTING_SO = 12;

    /// <summary>The layer of the cell on which an element is listed.</summary>
    public static Cell.ModifierLayers getModifierLayer(CellModifierTypes modType) => ElementTable.of(modType).cellLayer;

    public static Cell.ModifierLayers getModifierLayer(EntityModifierTypes modType) =>
        modType == EntityModifierTypes.CHAIN ? Cell.ModifierLayers.MIDDLE : Cell.ModifierLayers.BOTTOM;

    /// <summary>The drawing layer of a cover.</summary>
    public static Modifier.ModifierLayers getEntityModifierLayer(EntityModifierTypes modType) =>
        modType == EntityModifierTypes.CHAIN ? Modifier.ModifierLayers.MIDDLE : Modifier.ModifierLayers.BOTTOM;

    /// <summary>The drawing layer of an element on a cell. It need not agree with the layer on which the cell lists it.</summary>
    public static Modifier.ModifierLayers getCellModifierLayer(CellModifierTypes modType) => ElementTable.of(modType).drawingLayer;

    /// <summary>The sorting order of the first element on a drawing layer.</summary>
    public static int getStartingSOByLayer(Modifier.ModifierLayers layer) => layer switch
    {
        Modifier.ModifierLayers.UNDEFINED => UNDEFINED_LAYER_STARTING_SO,
        Modifier.ModifierLayers.HIDDEN_STATUE => HIDDEN_ST_LAYER_STARTING_SO,
        Modifier.ModifierLayers.BOTTOM => BOTTOM_LAYER_STARTING_SO,
        Modifier.ModifierLayers.MIDDLE => MIDDLE_LAYER_STARTING_SO,
        Modifier.ModifierLayers.TOP => TOP_LAYER_STARTING_SO,
        Modifier.ModifierLayers.PORTAL => PORTAL_LAYER_STARTING_SO,
        _ => -1,
    };

    /// <summary>How high an element lies among those of its cell.</summary>
    public static int getSortingOrderForModifier(CellModifierTypes modifierType) => ElementTable.of(modifierType).order;
}
