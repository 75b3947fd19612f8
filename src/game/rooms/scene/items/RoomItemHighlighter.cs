using System.Numerics;

namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Points at a piece of furniture with an arrow.</summary>
public sealed class RoomItemHighlighter : Component
{
    [Field] private SceneObject _arrowPrefab = null!;

    private SceneObject? _arrow;

    public static void ifAvailable(Action<RoomItemHighlighter> onAvailable)
    {
        if (World.current.find<RoomItemHighlighter>() is { } instance)
            onAvailable(instance);
        else
            Log.error("RoomItemHighlighter is not available at the moment on current scene. Would you mind to add it?");
    }

    /// <param name="itemName">The name of the furniture's object.</param>
    /// <param name="direction">Where the arrow points.</param>
    /// <param name="distance">How far its tip stays from the middle of the picture.</param>
    public void showArrowOnItem(string itemName, ArrowDirection direction, float distance)
    {
        var item = World.current.find(itemName)?.transform;
        if (item?.children().Find(child => child.sceneObject.activeSelf) is not { } picture)
            return;
        var middle = picture.sceneObject.get<SpriteRenderer>() is { sprite: not null } renderer
            ? renderer.worldBounds.center
            : picture.toWorld(default);
        var (place, angle) = direction switch
        {
            ArrowDirection.LEFT => (middle + Vector2.UnitX * distance, 270),
            ArrowDirection.TOP => (middle - Vector2.UnitY * distance, 180),
            ArrowDirection.RIGHT => (middle - Vector2.UnitX * distance, 90),
            ArrowDirection.BOTTOM => (middle + Vector2.UnitY * distance, 0),
            _ => (Vector2.Zero, 0),
        };
        if (!exists(_arrow))
            _arrow = _arrowPrefab.copy();
        _arrow.transform.setParent(item);
        _arrow.transform.position = new Vector3(place, 0);
        _arrow.transform.angle = angle;
        _arrow.setActive(true);
    }

    public void hidePreviouslyShownArrow() => _arrow?.setActive(false);
}
