using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View;

/// <summary>Puts the cells that exist into the middle of the room between the side panels, as large as they fit.</summary>
public static class LevelViewPositioning
{
    private const float LARGEST_SCALE = 1.05f;

    /// <summary>What the frame and the air around it need, in cells: beside the field, where the panels are, and above and below it.</summary>
    private static readonly Vector2 _margin = new(1, 0.5f);

    /// <summary>Where the field lies and how large it is, in a free part of the world.</summary>
    public static (Vector2 position, float scale) calculate(LevelModel model, Rect free)
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var cell in model.getAllCells())
        {
            var place = new Vector2(cell.position.X, cell.position.Y);
            min = Vector2.Min(min, place);
            max = Vector2.Max(max, place);
        }
        if (min.X > max.X)
            return (free.center, 1);
        var needed = new Vector2(model.levelSize.x, max.Y - min.Y + Cell.SIZE) + _margin;
        var fitting = Math.Min(free.width / needed.X, free.height / needed.Y);
        var scale = fitting > 0 ? Math.Min(fitting, LARGEST_SCALE) : LARGEST_SCALE;
        return (free.center - (min + max) / 2 * scale, scale);
    }
}
