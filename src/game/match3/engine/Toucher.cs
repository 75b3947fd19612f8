using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>Turns what a finger does on the picture of a cell into taps and swipes. A swipe is told when the finger leaves the cell.</summary>
public sealed class Toucher : Component, IPointerDown, IPointerUp, IPointerExit
{
    /// <summary>A movement up to this length, in pixels, is still a tap.</summary>
    private const float TAP_DISTANCE = 30;

    private bool _isButtonPressed;
    private bool _isEventReleased;

    /// <summary>Raised with the cell and the direction of the swipe, (0, 0) for a tap.</summary>
    public event Action<Cell, GridPosition>? touchEvent;

    /// <summary>Set by whoever makes the picture of the cell.</summary>
    public Cell? cell;

    /// <summary>A lesson or a booster can keep the player's hands off the field.</summary>
    public bool isTouchEnabled = true;

    public void onPointerDown(PointerEvent pointer) => _isButtonPressed = true;

    public void onPointerExit(PointerEvent pointer)
    {
        if (!_isButtonPressed)
            return;
        tell(getNormalizedDirection(pointer.movement, false));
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
        if (forClick && rawDirection.Length() <= TAP_DISTANCE)
            return (0, 0);
        if (Math.Abs(rawDirection.X) > Math.Abs(rawDirection.Y))
            return (Math.Sign(rawDirection.X), 0);
        return (0, rawDirection.Y > 0 ? -1 : 1);
    }

    private void tell(GridPosition direction)
    {
        if (isTouchEnabled && cell != null)
            touchEvent?.Invoke(cell, direction);
    }
}
