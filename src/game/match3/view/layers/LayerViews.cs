using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Effects;
using Velmora.Game.Match3.View.Pieces;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>Makes the pictures of what lies on cells and on pieces, and puts each on its layer.</summary>
public sealed class LayerViews(Transform cellsRoot, EffectCreationHelper effects)
{
    /// <summary>Surfaces whose edges depend on the neighbours.</summary>
    private static readonly CellModifierTypes[] _surfaces = [PARQUET, GRASS, OIL, CARPET, WALLPAPER, WOODEN_PLANK];

    private readonly CellModifierPrefabsProvider _prefabs =
        Resources.load<CellModifierPrefabsProvider>("Scriptable Object Controls/CellModifiers/CellModifierPrefabsProvider") ?? new CellModifierPrefabsProvider();

    public IModifierView? create(Cell cell, CellModifier modifier)
    {
        if (copyFor(modifier.cellModifierType.ToString(), cellsRoot, cell.position) is not { } copy)
            return null;
        setOrder(copy, modifier.cellModifierType);
        var view = copy.get<ModifierView>()!;
        view.init(cell, effects);
        return view;
    }

    public ICompositeItemView? createComposite(Cell rootCell, CellModifier modifier)
    {
        var middle = Vector3.Zero;
        var covered = rootCell.connectedCellsCoord[modifier.cellModifierType];
        foreach (var position in covered)
            middle += new Vector3(position.x - rootCell.positionInModel.x, rootCell.positionInModel.y - position.y, 0) / covered.Count;
        if (copyFor(modifier.cellModifierType.ToString(), cellsRoot, rootCell.position + middle) is not { } copy)
            return null;
        setOrder(copy, modifier.cellModifierType);
        var view = copy.get<CompositeItemView>()!;
        view.init(rootCell, modifier, effects);
        return view;
    }

    public IModifierView createCover(EntityView piece, Entity entity, EntityModifier modifier)
    {
        var copy = copyFor(modifier.entityModifierType.ToString(), piece.transform, Vector3.Zero)
            ?? throw new InvalidOperationException("No prefab for modificator " + modifier.entityModifierType);
        copy.getOrAdd<SortingGroup>().sortingOrder = FieldOrder.COVER + (int)modifier.entityModifierType;
        if (copy.get<WindowViewComponent>() is { } window)
            window.entity = entity;
        var view = copy.get<ModifierView>()!;
        view.init(null, effects);
        return view;
    }

    /// <summary>Joins the surfaces once all cells are there.</summary>
    public static void refreshAll(LevelModel model)
    {
        foreach (var cell in model.getAllCells())
        {
            foreach (var type in _surfaces)
                cell.updateModifierViewState(type);
            if (cell.entity?.getModifierByType(EntityModifierTypes.WINDOW) is { } window)
                window.modifierView?.refresh(window, cell);
        }
    }

    private SceneObject? copyFor(string type, Transform parent, Vector3 place)
    {
        if (_prefabs.getPrefab(type.ToLowerInvariant()) is not { } template)
            return null;
        var copy = template.copy(parent);
        copy.transform.localPosition = place;
        return copy;
    }

    private static void setOrder(SceneObject copy, CellModifierTypes type)
    {
        var group = copy.getOrAdd<SortingGroup>();
        (group.sortingLayer, group.sortingOrder) = type switch
        {
            HIDDEN_STATUE or SPECIAL_ITEM => (SortingLayer.DEFAULT, FieldOrder.STATUE),
            PARQUET or GRASS or TILES or OIL or CARPET or INGREDIENT_CATCH or SPAWNER => (SortingLayer.DEFAULT, FieldOrder.FLOOR),
            _ => (SortingLayer.MiddleLayer, ModifierLayerHelper.getSortingOrderForModifier(type)),
        };
    }
}
