using Velmora.Game.App.Scenes;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Hub;

/// <summary>Switches the icons of the events on and off.</summary>
public sealed class EventsIconHandler : DataContext
{
    public const string NAME = "eventIcons";

    private readonly Dictionary<GameEventType, EventIconContext> _icons = [];

    [InjectFromServiceLocator] private readonly IEventsDataHolder _eventsDataHolder = null!;
    [InjectFromServiceLocator] private readonly ISceneLoader _sceneLoader = null!;
    [InjectFromServiceLocator] private readonly LiveEvents _events = null!;

    public bool anyEventAvailableExceptBirdieFeeder { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>Like the one above, it follows only the loads of the room and the club quest.</summary>
    public bool anyEventAvailable { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>Whether the next won level brings something in any event.</summary>
    public bool anyEventEarns { get => getValue<bool>(); private set => setValue(value); }

    [OnFieldsInjected]
    private void onInitialized()
    {
        foreach (var one in LiveEvents.profiles)
            registerContext(one.iconName, _icons[one.type] = new EventIconContext());
        _events.onChanged += updateIcons;
        _events.onDataChanged += type =>
        {
            _icons[type].isTimeKnown = _icons[type].active;
            updatePanelIf(type == GameEventType.ClubQuest);
        };
        _sceneLoader.onSceneLoaded += scene => updatePanelIf(scene == Scenes.RoomScene);
        updatePanelIf(true);
    }

    private void updateIcons()
    {
        foreach (var (type, icon) in _icons)
        {
            var one = _events.find(type);
            icon.enableIcon(one?.isIconOn(_eventsDataHolder.getEventData(type)) ?? false);
            icon.isTimeKnown = icon.active && (icon.isTimeKnown || !one!.expirationMonitor.isExpired());
            icon.ready = icon.active && one!.hasRewardWaiting;
            icon.earns = icon.active && one is { isInPlay: true, showsProgress: true } && !icon.ready && !one.expirationMonitor.isExpired();
        }
        anyEventEarns = _icons.Values.Any(static icon => icon.earns);
    }

    private void updatePanelIf(bool isDue)
    {
        if (!isDue)
            return;
        updateIcons();
        anyEventAvailableExceptBirdieFeeder = LiveEvents.profiles.Any(one => _icons[one.type].active && one.fillsPanel);
        anyEventAvailable = anyEventAvailableExceptBirdieFeeder || _icons[GameEventType.BirdieBounty].active;
    }
}
