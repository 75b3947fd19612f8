using Velmora.Game.Match3.Model;
using static Velmora.Game.Level.Tutorial.Mask.TintCornerType;

namespace Velmora.Game.Level.Tutorial.Mask;

/// <summary>The cells that a mask leaves open. It finds the shape of every tile, so that their outline has round corners.</summary>
public sealed class LitCells(IEnumerable<GridPosition> cells)
{
    private readonly HashSet<GridPosition> _cells = [.. cells];

    public bool contains(GridPosition cell) => _cells.Contains(cell);

    /// <summary>An open tile is rounded where it turns away from its open neighbours.</summary>
    public TintCornerType openTile(GridPosition cell) => (isUp(cell), isDown(cell), isLeft(cell), isRight(cell)) switch
    {
        (false, false, false, false) => UP_DOWN_RIGHT_LEFT,
        (false, false, false, true) => UP_DOWN_LEFT,
        (false, false, true, false) => UP_DOWN_RIGHT,
        (false, true, false, false) => RIGHT_LEFT_UP,
        (true, false, false, false) => RIGHT_LEFT_DOWN,
        (false, true, true, false) => RIGHT_UP,
        (true, false, true, false) => RIGHT_DOWN,
        (false, true, false, true) => LEFT_UP,
        (true, false, false, true) => LEFT_DOWN,
        _ => EMPTY,
    };

    /// <summary>A dark tile is cut away where the open cells turn around it.</summary>
    public TintCornerType darkTile(GridPosition cell)
    {
        var (up, down, left, right) = (isUp(cell), isDown(cell), isLeft(cell), isRight(cell));
        var upLeft = up && left && contains(cell + (-1, -1));
        var upRight = up && right && contains(cell + (1, -1));
        var downLeft = down && left && contains(cell + (-1, 1));
        var downRight = down && right && contains(cell + (1, 1));
        return (upLeft, upRight, downRight, downLeft) switch
        {
            (true, true, true, true) => INVERSE_UP_DOWN_RIGHT_LEFT_FULL,
            (true, true, true, false) => INVERSE_UP_DOWN_RIGHT_LEFT_EMPTY_DOWNLEFT,
            (false, true, true, true) => INVERSE_UP_DOWN_RIGHT_LEFT_EMPTY_UPLEFT,
            (true, false, true, true) => INVERSE_UP_DOWN_RIGHT_LEFT_EMPTY_UPRIGHT,
            (true, true, false, true) => INVERSE_UP_DOWN_RIGHT_LEFT_EMPTY_DOWNRIGHT,
            (false, true, true, false) => INVERSE_UP_DOWN_RIGHT,
            (true, false, false, true) => INVERSE_UP_DOWN_LEFT,
            (false, false, true, true) => INVERSE_RIGHT_LEFT_DOWN,
            (true, true, false, false) => INVERSE_RIGHT_LEFT_UP,
            (true, false, true, false) => INVERSE_LEFT_UP_RIGHT_DOWN,
            (false, true, false, true) => INVERSE_RIGHT_UP_LEFT_DOWN,
            (false, false, false, true) => INVERSE_LEFT_DOWN,
            (true, false, false, false) => INVERSE_LEFT_UP,
            (false, false, true, false) => INVERSE_RIGHT_DOWN,
            (false, true, false, false) => INVERSE_RIGHT_UP,
            _ => FULL,
        };
    }

    private bool isUp(GridPosition cell) => contains(cell + (0, -1));

    private bool isDown(GridPosition cell) => contains(cell + (0, 1));

    private bool isLeft(GridPosition cell) => contains(cell + (-1, 0));

    private bool isRight(GridPosition cell) => contains(cell + (1, 0));
}
