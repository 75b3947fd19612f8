using System.Numerics;
using Velmora.Game.Rooms.Scene.Cameras;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Ui;

namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Says which furniture the player has clicked, by what is painted there and what lies on top.</summary>
public sealed class RoomRaycastManager : Component
{
    /// <summary>The tag of a picture that is mostly glow or air, and so counts with its whole box.</summary>
    public const string AIRY_TAG = "Airy";

    /// <summary>How far a click may wobble, on a screen that is 1080 high.</summary>
    private const float WOBBLE = 12;

    private readonly List<BoxCollider> _hits = [];
    private bool _isPressSeen;

    /// <summary>Raised with the id of the furniture.</summary>
    public event Action<string>? hitSprite;

    public bool isInUse { get; set; }

    public void setInUseFlag(bool flag) => isInUse = flag;

    /// <summary>The furniture at a point of the room, or null.</summary>
    public string? findItemAt(Vector2 point)
    {
        BoxCollider.findAt(point, _hits);
        var hits = _hits.Where(hit => isRoomItem(hit.name) && isPaintedAt(hit.sceneObject, point));
        return hits.MaxBy(hit => Math.Max(0, hit.get<SpriteRenderer>()?.sortingOrder ?? 0))?.transform.parent?.sceneObject.name;
    }

    protected override void onEnabled()
    {
        Fingers.current.onDown += onFingerDown;
        Fingers.current.onUp += onFingerUp;
    }

    protected override void onDisabled()
    {
        Fingers.current.onDown -= onFingerDown;
        Fingers.current.onUp -= onFingerUp;
    }

    private static bool isRoomItem(string name) =>
        name.Contains(RoomConstants.SPRITE_UNDERLINE_KEY) || name.Contains(RoomConstants.STATIC_OBJECT_UNDERLINE_KEY);

    private static bool isPaintedAt(SceneObject picture, Vector2 point) => picture.getAllInChildren<SpriteRenderer>()
        .Exists(part => part.enabled && (part.sceneObject.tag == AIRY_TAG ? part.worldBounds.contains(point) : part.isPointInside(point)));

    private void onFingerDown(Finger finger) => _isPressSeen = isInUse && !finger.startedOverInterface;

    private void onFingerUp(Finger finger)
    {
        var isClick = _isPressSeen && isInUse && !finger.isCancelled && finger.scaledMovement.Length() <= WOBBLE;
        if (!isClick || finger.isOverInterface || RoomItemIcon_ItemHaveVariants.PalletSelected || RoomView.camera is not { } camera)
            return;
        if (findItemAt(camera.screenToWorld(finger.position)) is { } id)
            hitSprite?.Invoke(id);
    }
}
