using System.Numerics;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Effects;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>
/// Makes the pictures of what lies on cells and on pieces. All of one kind sort among each other, since the corners of a
/// surface reach into the neighbouring cells.
/// </summary>
public sealed class LayerViews(Transform root, EffectCreationHelper effects)
{
    private readonly ICellModifierPrefabsProvider _prefabs = CellModifierPrefabsProvider.instance;
    private readonly Dictionary<CellModifierTypes, Transform> _kinds = [];
    private Transform? _floor;

    /// <summary>Holds the pictures; it lies where the field does.</summary>
    public Transform root { get; } = root;

    public EffectCreationHelper effects { get; } = effects;

    /// <summary>
    /// The picture of an element of a cell, in the middle of all cells that it spans. Null for what only tells the rules something.
    /// </summary>
    public IModifierView? create(Cell cell, CellModifier modifier)
    {
        var type = modifier.cellModifierType;
        if (ElementTable.of(type).picture == ElementPicture.None)
            return null;
        var view = copyFor(type.ToString(), holderOf(type));
        var place = cell.position;
        if (cell.connectedCellsCoord.TryGetValue(type, out var covered))
            foreach (var position in covered)
                place +=
                    new Vector3(position.x - cell.positionInModel.x, cell.positionInModel.y - position.y, 0) * Cell.SIZE / covered.Count;
        view.transform.localPosition = place;
        view.init(this, cell, null);
        return view;
    }

    public IModifierView? createCover(EntityView piece, Entity entity, EntityModifier modifier)
    {
        if (modifier.entityModifierType == EntityModifierTypes.NONE)
            return null;
        var view = copyFor(modifier.entityModifierType.ToString(), piece.transform);
        view.init(this, null, entity);
        return view;
    }

    /// <summary>Joins the surfaces once all cells are there.</summary>
    public static void refreshAll(LevelModel model)
    {
        foreach (var cell in model.getAllCells())
        {
            foreach (var modifier in cell.getAllModifiers())
                if (modifier.modifierView is SurfaceView surface)
                    surface.refresh(modifier, cell);
            if (cell.entity?.getModifierByType(EntityModifierTypes.WINDOW) is { } window)
                window.modifierView?.refresh(window, cell);
        }
    }

    /// <summary>Takes away all that is left of a level, also what is still fading.</summary>
    public void clear()
    {
        while (root.childCount > 0)
            root.child(root.childCount - 1).sceneObject.destroy();
        _kinds.Clear();
        _floor = null;
    }

    private ModifierView copyFor(string type, Transform parent) =>
        _prefabs.getPrefab(type.ToLowerInvariant())?.copy(parent).get<ModifierView>()
        ?? throw new InvalidOperationException("No prefab for modificator " + type.ToLowerInvariant());

    private Transform holderOf(CellModifierTypes type)
    {
        if (_kinds.TryGetValue(type, out var known))
            return known;
        var order = ModifierLayerHelper.getSortingOrderForModifier(type);
        return _kinds[type] = ElementTable.of(type).picture switch
        {
            ElementPicture.Statue => group(type.ToString(), root, SortingLayer.DEFAULT, FieldOrder.STATUE),
            ElementPicture.Floor =>
                group(type.ToString(), _floor ??= group("Floor", root, SortingLayer.DEFAULT, FieldOrder.FLOOR),
                    SortingLayer.DEFAULT, order),
            _ => group(type.ToString(), root, SortingLayer.MiddleLayer, order),
        };
    }

    private static Transform group(string name, Transform parent, SortingLayer layer, int order)
    {
        var group = new SceneObject(name, parent).add<SortingGroup>();
        (group.sortingLayer, group.sortingOrder) = (layer, order);
        return group.transform;
    }
}
