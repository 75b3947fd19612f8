using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Progression;

/// <summary>
/// Shows a token for each event in play, lets them fly to their icons, and sends the icon of a waiting reward to the middle.
/// </summary>
public sealed class BindEventsProgressItems : BindView
{
    [Field] private string _itemsKey = "";
    [Field] private string _collectKey = "";
    [Field] private string _flyItemKey = "";
    [Field] private string _onCollectedKey = "";
    [Field] private EventRewardsAnimationSettings _animationSettings = null!;

    private List<EventsProgressItemView> _items = [];
    private EventProgressFlyItemData _flyItem;
    private List<EventsProgressItemView> _currentItems = [];

    public override void init()
    {
        letGo();
        _items = sceneObject.getAllInChildren<EventsProgressItemView>(includeInactive: true);
        follow<EventProgressFlyItemData>(_flyItemKey, item => _flyItem = item);
        follow<List<GameEventType>>(_itemsKey, choose);
        answer(_collectKey, collect);
    }

    public void collect() => run(play(_currentItems.FindAll(static item => item.isAvailable())));

    /// <summary>Plays the whole of it for one event, for a tester.</summary>
    public void runCollectAnimationDebug(GameEventType eventType)
    {
        for (var i = 0; i < transform.childCount; i++)
            transform.child(i).sceneObject.setActive(true);
        _flyItem = new EventProgressFlyItemData(true, eventType);
        choose([eventType]);
        collect();
    }

    private bool fliesToCenter(EventsProgressItemView item) => _flyItem.isActive && _flyItem.type == item.Type;

    private void choose(List<GameEventType> events)
    {
        _items.ForEach(static item => item.sceneObject.setActive(false));
        _currentItems = [.. _items.DistinctBy(static item => item.Type).Where(item => events.Contains(item.Type) || fliesToCenter(item))];
        _currentItems.ForEach(static item => item.sceneObject.setActive(true));
    }

    private IEnumerator<Wait> play(List<EventsProgressItemView> items)
    {
        yield return Wait.seconds(_animationSettings.beforeAppearPause);
        foreach (var item in items)
        {
            item.appear();
            yield return Wait.seconds(_animationSettings.appearDelay);
        }
        yield return Wait.seconds(_animationSettings.beforeCollectDelay);
        foreach (var item in items)
        {
            item.collect();
            yield return Wait.seconds(_animationSettings.collectDelay);
        }
        yield return Wait.seconds(_animationSettings.beforeFlyDelay);
        if (items.Find(fliesToCenter) is { } rewarded)
        {
            var hasLanded = false;
            rewarded.flyToCenter(() => hasLanded = true);
            yield return Wait.until(() => hasLanded);
        }
        runCommand(_onCollectedKey);
    }
}
