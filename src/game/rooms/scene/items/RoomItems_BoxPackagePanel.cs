using System.Numerics;
using Velmora.Game.Rooms.Scene.Cameras;
using Velmora.Game.Rooms.Scene.Ui;

namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Where the furniture of an open box floats until it is picked.</summary>
public sealed class RoomItems_BoxPackagePanel : Component
{
    private static readonly Shared<bool> _isFromBox = new();

    private readonly List<RoomItemIcon_InsideBox> _icons = [];

    [Field] private List<Transform> _itemsPositions = [];

    private Vector3 _boxEmissionPosition;

    /// <summary>While a box is being opened, icons fly out of it instead of appearing in their places.</summary>
    public static bool FROM_BOX
    {
        get => _isFromBox.value;
        set => _isFromBox.value = value;
    }

    public static RoomItems_BoxPackagePanel? find() => World.current.find<RoomItems_BoxPackagePanel>(includeInactive: true);

    public void addIcon(RoomItemIcon_InsideBox icon)
    {
        icon.transform.setParent(transform, keepWorldPlace: false);
        icon.transform.localPosition = Vector3.Zero;
        _icons.Add(icon);
    }

    public void removeIcon(RoomItemIcon_InsideBox icon) => _icons.Remove(icon);

    /// <param name="worldPoint">A point of the room.</param>
    public void setPositionInCenterOfBox(Vector3 worldPoint) =>
        _boxEmissionPosition = new Vector3(transform.toLocal(RoomView.toInterface(worldPoint)), 0);

    /// <summary>Puts an icon where it begins, and answers its place in the row; -1 for one that isn't here.</summary>
    public int getIconIndex(RoomItemIcon_InsideBox icon)
    {
        var index = _icons.IndexOf(icon);
        if (index < 0)
            return index;
        icon.finishPanelPosition = _itemsPositions[Math.Min(index, _itemsPositions.Count - 1)].localPosition;
        icon.transform.localPosition = FROM_BOX ? _boxEmissionPosition : icon.finishPanelPosition;
        icon.transform.localScale = Vector3.One;
        return index;
    }
}
