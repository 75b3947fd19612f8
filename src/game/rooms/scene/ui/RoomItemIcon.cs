using System.Numerics;
using Velmora.Game.App.Session;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Scene.Ui;

/// <summary>Something to click that belongs to a box or a piece of furniture.</summary>
public abstract class RoomItemIcon : Component
{
    public bool containsSpecialItem;

    private protected readonly BusListeners _listeners = new();

    private bool _interactable = true;

    public RoomItem_SpriteData[] spritesData { get; set; } = [];

    protected RoomItemConfig? config { get; private set; }

    public virtual void setup(RoomItemConfig config) => this.config = config;

    /// <summary>Switches it on, whatever is asked for.</summary>
    public virtual void setActive(bool isActive) => sceneObject.setActive(true);

    public virtual void show()
    {
    }

    public abstract void hide();

    public virtual void clicked()
    {
        if (_interactable)
            RoomServices.events.invoke(RoomSceneEvents.TRY_TO_BUY, config);
    }

    public virtual Vector3 getIconCentralPosition() => transform.position;

    public void setInteractable(bool value) => _interactable = value;

    protected override void onEnabled()
    {
        if (GameSession.getServiceLocator() != null)
            _listeners.add(RoomSceneEvents.STORY_DIALOGUE_ENABLED, hide);
    }

    protected override void onDisabled() => _listeners.removeAll();
}
