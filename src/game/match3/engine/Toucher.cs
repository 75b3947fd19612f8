using System.Numerics;
using Velmora.Game.Match3.Model;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Match3.Engine;

/// <summary>
/// Turns what a finger does on the picture of a cell into taps and swipes. A swipe is told when the finger leaves the cell.
/// </summary>
public sealed class Toucher : Component, IPointerDown, IPointerUp, IPointerExit
{
    /// <summary>A movement up to this length, in pixels of a window 1080 high, is still a tap.</summary>
    private const float TAP_DISTANCE = 30;

    /// <summary>A movement up to this length, in the same pixels, has no direction yet.</summary>
    private const float TREMBLE = 6;

    private static readonly Shared<bool> _isBoosterSelected = new();

    private bool _isButtonPressed;
    private bool _isMeantForBooster;
    private bool _isEventReleased;

    /// <summary>Raised with the cell and the direction of the swipe, (0, 0) for a tap.</summary>
    public event Action<Cell, GridPosition>? touchEvent;

    /// <summary>Set by whoever makes the picture of the cell.</summary>
    public Cell? cell;

    /// <summary>A lesson can keep the player's hands off the field.</summary>
    public bool isTouchEnabled = true;

    /// <summary>While the player holds a booster, the touches on all cells are for that.</summary>
    public static bool isBoosterSelected { get => _isBoosterSelected.value; set => _isBoosterSelected.value = value; }

    /// <summary>The touch that uses a booster or puts it back ends when none is held any more, so its beginning decides.</summary>
    public void onPointerDown(PointerEvent pointer) => (_isButtonPressed, _isMeantForBooster) = (true, isBoosterSelected);

    public void onPointerExit(PointerEvent pointer)
    {
        var way = pointer.position - pointer.startPosition;
        // A finger that comes down on the edge of a cell and trembles still taps.
        if (!_isButtonPressed || isShort(way, TREMBLE))
            return;
        tell(getNormalizedDirection(isShort(pointer.movement, TREMBLE) ? way : pointer.movement, false));
        _isEventReleased = true;
    }

    public void onPointerUp(PointerEvent pointer)
    {
        if (!_isEventReleased)
            tell(getNormalizedDirection(pointer.position - pointer.startPosition, true));
        _isEventReleased = false;
        _isButtonPressed = false;
    }

    /// <summary>The nearest of the four directions on the field, where rows grow downwards; vertical when in doubt.</summary>
    public static GridPosition getNormalizedDirection(Vector2 rawDirection, bool forClick)
    {
        if (forClick && isShort(rawDirection, TAP_DISTANCE))
            return (0, 0);
        if (Math.Abs(rawDirection.X) > Math.Abs(rawDirection.Y))
            return (Math.Sign(rawDirection.X), 0);
        return (0, rawDirection.Y > 0 ? -1 : 1);
    }

    /// <summary>Fields grow with the window, and so do the movements on them.</summary>
    private static bool isShort(Vector2 movement, float distance) => movement.Length() <= distance * Screen.height / INITIAL_SCREEN_HEIGHT;

    private void tell(GridPosition direction)
    {
        if (isTouchEnabled && !_isMeantForBooster && cell != null)
            touchEvent?.Invoke(cell, direction);
    }
}
