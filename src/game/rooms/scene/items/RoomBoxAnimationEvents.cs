namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Passes the events of a parcel's animation on.</summary>
public sealed class RoomBoxAnimationEvents : Component
{
    public Action? openBoxCallback;
    public Action? hideBoxCallback;
    public Action? startShowItemsCallback;

    public void onBoxOpened() => openBoxCallback?.Invoke();

    public void onHideBox() => hideBoxCallback?.Invoke();

    public void startShowItems() => startShowItemsCallback?.Invoke();
}
