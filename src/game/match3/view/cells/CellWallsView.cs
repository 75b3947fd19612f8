/*
 * Keeps the wall pictures of one cell, at most one a side, made when the model first reports a
 * wall there and reused from then on. Showing matches them to the model, removing fades one out,
 * and clearing readies them for another use. These steps share one dictionary that never loses an
 * entry, so a side missing from it has never had a wall.
 */
using Velmora.Game.Core.Constants;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Cells;

/// <summary>The walls on the sides of one cell.</summary>
public sealed class CellWallsView(Transform cell)
{
    private const float CRUMBLE_TIME = 0.15f;

    private static readonly Directions[] _sides = [Directions.LEFT, Directions.RIGHT, Directions.UP, Directions.DOWN];

    private readonly Dictionary<Directions, SpriteRenderer> _cellWallsRenderers = [];

    public void show(Cell model)
    {
        foreach (var side in _sides)
        {
            var isThere = model.getCellWalls(side);
            // A side that has never had a wall gets no object; a known one is switched on or off.
            if (isThere || _cellWallsRenderers.ContainsKey(side))
                wall(side).sceneObject.setActive(isThere);
        }
    }

    public void remove(Directions side)
    {
        if (_cellWallsRenderers.TryGetValue(side, out var wall))
            wall.tweenAlpha(0, CRUMBLE_TIME).onComplete(() => wall.sceneObject.setActive(false));
    }

    public void clear()
    {
        foreach (var wall in _cellWallsRenderers.Values)
        {
            Tween.killAll(wall);
            // A fade leaves the alpha at 0, so without this a reused wall would be active but
            // invisible.
            wall.color = Color.white;
            wall.sceneObject.setActive(false);
        }
    }

    private SpriteRenderer wall(Directions side)
    {
        if (_cellWallsRenderers.TryGetValue(side, out var known))
            return known;
        var wall = new SceneObject("wall_" + side, cell, false).add<SpriteRenderer>();
        wall.sprite = Sprites.load(ApplicationConstants.CELLS_MODIFIERS_FOLDER + "wall_" + side);
        wall.sortingLayer = SortingLayer.MiddleLayer;
        wall.sortingOrder = ModifierLayerHelper.getSortingOrderForModifier(CellModifierTypes.WALL);
        return _cellWallsRenderers[side] = wall;
    }
}
