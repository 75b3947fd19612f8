using System.Numerics;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View;

/// <summary>Puts the cells that exist into the middle of the room between the side panels, as large as they fit.</summary>
public sealed class LevelViewPositioning(Rect freeRoom)
{
    private const float LARGEST_SCALE = 1.05f;

    /// <summary>How far an arrow reaches below the frame, in cells.</summary>
    private const float ARROW_ROOM = 0.25f;

    /// <summary>
    /// What the frame and the air around it need, in cells: beside the field, where the panels are, and above and below it.
    /// </summary>
    private static readonly Vector2 _margin = new(1, 0.8f);

    /// <summary>The strip above the frame for what is said during play, so that no piece is covered.</summary>
    private const float HEADROOM = 0.55f;

    private Vector2 _currentFieldCenter;
    private float _neededHeight;
    private float _neededFieldScale = 1;

    /// <summary>Measures a field, with the arrows under the cells where things to collect leave it.</summary>
    public void calculateLevelViewCenterSizeScale(LevelModel model, IEnumerable<Cell> exits)
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var cell in model.getAllCells())
        {
            var place = new Vector2(cell.position.X, cell.position.Y);
            min = Vector2.Min(min, place);
            max = Vector2.Max(max, place);
        }
        if (min.X > max.X)
            return;
        foreach (var exit in exits)
            min.Y = Math.Min(min.Y, exit.position.Y - ARROW_ROOM);
        _currentFieldCenter = (min + max) / 2;
        var needed = new Vector2(model.levelSize.x * Cell.SIZE, max.Y - min.Y + Cell.SIZE) + _margin;
        _neededHeight = needed.Y;
        _neededFieldScale = calculateFieldScale(needed);
    }

    /// <summary>The width that a field would like to have, in world units.</summary>
    public static float wantedWidth(LevelModel model) => (model.levelSize.x * Cell.SIZE + _margin.X) * LARGEST_SCALE;

    public void assignPositionAndScale(Transform gameFieldRoot)
    {
        gameFieldRoot.localScale = new Vector3(_neededFieldScale, _neededFieldScale, 1);
        var middle = freeRoom.center;
        middle.Y = Math.Min(middle.Y, freeRoom.max.Y - HEADROOM - _neededHeight * _neededFieldScale / 2);
        gameFieldRoot.position = new Vector3(middle - _currentFieldCenter * _neededFieldScale, gameFieldRoot.position.Z);
    }

    private float calculateFieldScale(Vector2 needed) =>
        Math.Min(freeRoom.width / needed.X, (freeRoom.height - HEADROOM) / needed.Y) is > 0 and < LARGEST_SCALE and var fitting
            ? fitting
            : LARGEST_SCALE;
}
