using System.Numerics;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Ui;

namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>A box or a piece of furniture in the scene.</summary>
public interface IRoomItem
{
    event Action onItemOpened;

    RoomConfig roomConfig { get; set; }

    /// <summary>Its object in the room.</summary>
    SceneObject parentObj { get; }

    RoomItemIcon? icon { get; }

    Vector3 iconPosition { get; }

    /// <summary>Where the picture stands that was last selected.</summary>
    Vector3 itemPosition { get; }

    RoomItemConfig config { get; }

    RoomItem_SpriteData[] getSpritesData();

    void init(SceneObject parent, RoomItemConfig conf);

    void openItem(int variance, bool openImmediately);

    void setItemViewed();

    /// <summary>Puts it on offer.</summary>
    void enableItem();

    void hideItemIcon();

    void removeItemIcon();

    Vector3 getItemSpritePosition();

    /// <summary>The object of the variant that is shown.</summary>
    SceneObject? getSelectedItem();

    bool isItemOpened();

    bool isItemViewed();

    /// <summary>-1 for furniture that is not open.</summary>
    int getSelectedVariant();

    void showVariantsIcon();

    void hideVariantsIcon();

    void showAnimatedIcon();

    void hideAnimatedIcon();

    void setViewedEffect(bool viewed);

    void setupColliderForRaycast();
}
