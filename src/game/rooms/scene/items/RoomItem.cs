using System.Numerics;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Ui;

namespace Velmora.Game.Rooms.Scene.Items;

/// <inheritdoc cref="IRoomItem"/>
public abstract class RoomItem : IRoomItem
{
    public const string ICONS_FOLDER = "Prefabs/Meta Game/Item Icons/";

    public event Action onItemOpened = delegate { };

    public RoomConfig roomConfig { get; set; } = null!;

    public SceneObject parentObj { get; private set; } = null!;

    public Vector3 iconPosition { get; protected set; }

    public RoomItemIcon? icon
    {
        get => exists(field) ? field : null;
        protected set;
    }

    public Vector3 itemPosition { get; protected set; }

    public RoomItemConfig config { get; private set; } = null!;

    public bool itemViewed { get; private set; }

    protected virtual string BASE_ICON_TYPE_NAME => "";

    protected virtual string ICONS_RESOURSES_PATH => ICONS_FOLDER;

    public virtual void init(SceneObject parent, RoomItemConfig conf) => (parentObj, config) = (parent, conf);

    public abstract void openItem(int variance, bool openImmediately);

    public virtual void setItemViewed() => itemViewed = true;

    public abstract void enableItem();

    public virtual void hideItemIcon() => icon?.hide();

    public virtual void removeItemIcon() => icon?.sceneObject.destroy();

    public virtual Vector3 getItemSpritePosition() => Vector3.Zero;

    public abstract bool isItemOpened();

    public bool isItemViewed() => itemViewed;

    public abstract int getSelectedVariant();

    public virtual SceneObject? getSelectedItem() => null;

    public virtual void showVariantsIcon()
    {
    }

    public virtual void hideVariantsIcon()
    {
    }

    public virtual void showAnimatedIcon()
    {
    }

    public virtual void hideAnimatedIcon()
    {
    }

    public virtual void setViewedEffect(bool viewed)
    {
    }

    public virtual void setupColliderForRaycast()
    {
    }

    public abstract RoomItem_SpriteData[] getSpritesData();

    public bool containsSpecialItem() => RoomConfigHelper.boxHasAssetWithParameter(config.id, roomConfig, ParameterForSearch.SPECIAL);

    protected virtual void createItemIcon() => Log.error("createItemIcon");

    protected void raiseOpened() => onItemOpened();

    protected T makeIcon<T>(string name, Transform? parent) where T : RoomItemIcon =>
        Resources.load<T>(ICONS_RESOURSES_PATH + name)!.copy(parent);
}
