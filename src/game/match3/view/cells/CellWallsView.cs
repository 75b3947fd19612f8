using Velmora.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Cells;

/// <summary>The walls on the sides of one cell.</summary>
public sealed class CellWallsView(Transform cell)
{
    private static readonly Directions[] _sides = [Directions.LEFT, Directions.RIGHT, Directions.UP, Directions.DOWN];

    private readonly Dictionary<Directions, SpriteRenderer> _walls = [];

    public void show(Cell model)
    {
        foreach (var side in _sides)
        {
            var isThere = model.getCellWalls(side);
            if (isThere || _walls.ContainsKey(side))
                wall(side).sceneObject.setActive(isThere);
        }
    }

    public void remove(Directions side)
    {
        if (_walls.TryGetValue(side, out var wall))
            wall.sceneObject.setActive(false);
    }

    public void clear()
    {
        foreach (var wall in _walls.Values)
            wall.sceneObject.setActive(false);
    }

    private SpriteRenderer wall(Directions side)
    {
        if (_walls.TryGetValue(side, out var known))
            return known;
        var wall = new SceneObject("wall_" + side, cell, false).add<SpriteRenderer>();
        wall.sprite = Sprites.load("Textures/GameField/Cells/Modifiers/wall_" + side);
        wall.sortingLayer = SortingLayer.MiddleLayer;
        wall.sortingOrder = ModifierLayerHelper.getSortingOrderForModifier(CellModifierTypes.WALL);
        return _walls[side] = wall;
    }
}
