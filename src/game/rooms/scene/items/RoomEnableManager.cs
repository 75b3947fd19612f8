namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Switches on the part of the interface that needs a room.</summary>
public sealed class RoomEnableManager : Component
{
    [Field] private SceneObject? _singleElementsCanvas;

    public void enable() => enableUI();

    public void enableUI() => _singleElementsCanvas?.setActive(true);
}
