namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Hears taps on a parcel, while they are allowed.</summary>
public sealed class RoomBoxTouchHandler : Component, IPointerDown, IPointerUp
{
    public Action? onBoxClicked;

    private bool _canClick;

    public void setClickStatus(bool status) => _canClick = status;

    /// <summary>Only who hears the press is told of the release.</summary>
    public void onPointerDown(PointerEvent pointer)
    {
    }

    public void onPointerUp(PointerEvent pointer)
    {
        if (_canClick)
            onBoxClicked?.Invoke();
    }
}
