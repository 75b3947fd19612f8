using Velmora.Game.App.Session;
using Velmora.Game.Events.Framework.Progression;
using Velmora.Game.Level.Contexts;
using Velmora.Game.Rooms.Screens.Hud;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Hub;

/// <summary>The room's panel of event icons.</summary>
public sealed class EventsHub : BindView
{
    [Field] private SceneObject _eventRewardsGo = null!;
    [Field] private SceneObject _shield = null!;
    [Field] private StartLevelEventsPanel _eventsPanel = null!;

    private List<EventIcon> _eventIcons = [];

    public bool areIconsLocked { get; private set; }

    /// <summary>The hub of the room; null in another scene.</summary>
    public static EventsHub? find() => World.current.find<EventsHub>();

    public override void init()
    {
        letGo();
        _eventIcons = sceneObject.getAllInChildren<EventIcon>(includeInactive: true);
        foreach (var icon in _eventIcons)
            if (LiveEvents.findProfile(icon.Type) is { } one)
                follow<bool>($".{EventsIconHandler.NAME}.{one.iconName}.active", icon.sceneObject.setActive);
        foreach (var token in sceneObject.getAllInChildren<EventsProgressItemView>(includeInactive: true))
            token.leadTo(_eventIcons.Find(icon => icon.Type == token.Type));
        answer($".{SceneUIContext.NAME}.eventHub.show", initialize);
    }

    public void initialize()
    {
        var isSpecialLevel = getModel().getContext<LevelComplexityContext>(LevelComplexityContext.NAME) is { isSpecialLevel: true };
        _eventsPanel.sceneObject.setActive(!isSpecialLevel);
        if (!isSpecialLevel)
            GameSession.getServiceLocator()
                .waitService<IStartLevelEventsPanelDataHolder>(holder => _eventsPanel.initialize(holder.getAvailableEvents()));
    }

    public StartLevelEventsPanel getEventsPanel() => _eventsPanel;

    public void setEventRewardsActive(bool isActive) => _eventRewardsGo.setActive(isActive);

    /// <summary>Keeps every touch from the room and its buttons.</summary>
    public void setShielded(bool isShielded) => _shield.setActive(isShielded);

    /// <summary>Brings back the icon that has flown to the middle of the screen.</summary>
    public void appearEventIcon(GameEventType type) => appear(_eventIcons.FindAll(icon => icon.Type == type));

    public void appearAllIcons() => appear(_eventIcons);

    public void disableIconInteractions() => setIconsLocked(true);

    public void enableIconInteractions() => setIconsLocked(false);

    protected override void onCreated()
    {
        base.onCreated();
        setEventRewardsActive(false);
    }

    private static void appear(List<EventIcon> icons)
    {
        foreach (var icon in icons.Where(static icon => !icon.isMainIconActive))
            icon.setMainIconActive(true);
    }

    private void setIconsLocked(bool areLocked)
    {
        areIconsLocked = areLocked;
        foreach (var button in _eventIcons.SelectMany(icon => icon.sceneObject.getAllInChildren<Button>(includeInactive: !areLocked)))
            button.interactable = !areLocked;
    }
}
