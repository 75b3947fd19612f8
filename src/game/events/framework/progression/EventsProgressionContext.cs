using Velmora.Game.Core.Registry;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Progression;

/// <summary>Feeds the panel that follows a won level, and hears when it has ended.</summary>
public sealed class EventsProgressionContext : DataContext
{
    public const string NAME = "eventsProgression";

    [InjectFromServiceLocator] private readonly IEventsProgressionAvailabilityProvider _availabilityProvider = null!;
    [InjectFromServiceLocator] private readonly IEventsProgressionRewardFlowAvailabilityProvider _rewardFlowAvailabilityProvider = null!;
    [InjectFromServiceLocator] private readonly LiveEvents _events = null!;

    public EventProgressFlyItemData setFlyItem { get => getValue<EventProgressFlyItemData>(); set => setValue(value); }

    public List<GameEventType>? availableEvents { get => getValue<List<GameEventType>>(); set => setValue(value); }

    public SceneEvent? collectItems { get => getValue<SceneEvent>(); set => setValue(value); }

    public Action? itemsCollected { get => getValue<Action>(); set => setValue(value); }

    public void initItems() =>
        availableEvents = [.. _events.all.Where(one => _availabilityProvider.isEventAvailable(one.type) && one.showsProgress)
            .Select(static one => one.type)];

    public void collectIcons() => collectItems?.invoke();

    public void subcribeOnItemsCollected(Action onCollected) => itemsCollected += onCollected;

    public void unsubcribeOnItemsCollected(Action onCollected) => itemsCollected -= onCollected;

    // Values are announced in this order, and the panel needs the first to make sense of the second.
    [OnFieldsInjected]
    private void onInitialized()
    {
        setFlyItem = new EventProgressFlyItemData(_rewardFlowAvailabilityProvider.hasActiveRewardFlow(),
            _rewardFlowAvailabilityProvider.getActiveRewardFlow());
        initItems();
        collectItems = new SceneEvent();
    }
}
