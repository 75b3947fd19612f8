/*
 * Feeds a dynamic scroll view from a list context through _list, a filtered, ordered and perhaps
 * reversed copy of the items, which the scroll view reads by number through onItemUpdated.
 * Enabling runs initData, which follows the list's events, renews the copy, and starts the scroll
 * view or asks it to go back to the first item. When items come or go, the copy is renewed before
 * the scroll view is told. Disabling ends the wait for the context, but the list's events are
 * followed until destruction.
 */
using Velmora.Game.Ui.Binding.Lists;

namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>The base of lists of any length, which show the items of a list context in a <see cref="DynamicScrollView"/>.</summary>
public abstract class AbstractBindDynamicScrollList : OrderedList
{
    [Field] private DynamicScrollView? _dynamicScroll;
    [Field] private int _itemSize;
    [Field] private float _peddingFromStart;
    [Field] private float _spaceBetweenItems;
    [Field] private bool _reverseList;
    [Field] private bool _invertScroll;
    [Field, NoKey] private string _filterBy = "";

    private List<IDataContext> _list = [];
    /// <summary>
    /// Hash of the list context from which _list was built; null makes the next initList build it
    /// anew.
    /// </summary>
    private int? _lastDataListHash;
    private DataListContext? _source;

    /// <inheritdoc/>
    public override void init()
    {
    }

    /// <summary>The kinds of row by name.</summary>
    protected abstract IReadOnlyDictionary<string, SceneObject> getTemplates();

    /// <summary>Shows an item in a place.</summary>
    protected virtual void show(IDataContext item, DynamicScrollViewMultipleItem slot)
    {
        if (slot.sceneObject is { } view)
            show(item, view);
    }

    /// <summary>Shows an item in a row, which the scroll view finds by its name.</summary>
    protected static void show(IDataContext item, SceneObject view)
    {
        view.reInitViews(item.path);
        if (item.id.Length > 0)
            view.name = item.id;
    }

    /// <inheritdoc/>
    protected override void onEnabled()
    {
        getModel().registerContextListener(listPath, onContextRegistered);
        initData();
    }

    /// <inheritdoc/>
    protected override void onDisabled()
    {
        _lastDataListHash = null;
        getModel().unregisterContextListener(onContextRegistered);
    }

    /// <inheritdoc/>
    protected override void onDestroyed()
    {
        base.onDestroyed();
        follow(null);
    }

    private DynamicScrollView? scroll => _dynamicScroll ??= sceneObject.getInParent<DynamicScrollView>();

    private void onContextRegistered()
    {
        // Forced, so that the copy is rebuilt even if the registered context has the same hash as
        // before.
        initList(true);
        initData();
    }

    private void initData()
    {
        if (list is not { } source)
            return;
        // Has to be worked out before follow(source), which makes _source equal to source.
        var isReplaced = source != _source || source.ActionType == DataListContextActionType.Update;
        follow(source);
        initList(false);
        // The rows must not go on showing items that are gone, least of all where the player has scrolled and no reset comes.
        if (isReplaced && scroll is { isInitialized: true } shown)
            shown.updateItems();
        // Only the first time are rows made; later a reset is enough. The count callback reads the
        // _list field on each call, because initList puts a new list there.
        if (scroll is { isInitialized: true } ready)
            ready.resetOnNextFrame(this);
        else if (scroll is { } view)
            view.init(_peddingFromStart + _itemSize, _peddingFromStart, _spaceBetweenItems, getTemplates(), onItemUpdated, static () => { },
                () => _list.Count, _invertScroll);
        else
            Log.error($"{sceneObject.path} stands in no {nameof(DynamicScrollView)}");
    }

    private void follow(DataListContext? source)
    {
        // Following the same list twice would add each handler twice.
        if (_source == source)
            return;
        if (_source != null)
        {
            _source.onItemAdded -= onItemAdded;
            _source.onItemsAdded -= onItemsAdded;
            _source.onItemRemoved -= onItemRemoved;
        }
        _source = source;
        if (source == null)
            return;
        source.onItemAdded += onItemAdded;
        source.onItemsAdded += onItemsAdded;
        source.onItemRemoved += onItemRemoved;
    }

    private void initList(bool force)
    {
        if (list is not { } source)
            return;
        var hash = source.GetHashCode();
        if (hash == _lastDataListHash && !force)
            return;
        _lastDataListHash = hash;
        // The filter comes first, then the limit, then the order, then the reversal: with 5 items,
        // 3 that pass and a limit of 2, the first 2 that pass are sorted and then turned round.
        // getSortedList returns a new list, so reversing leaves the context's own list alone.
        _list = getSortedList(_filterBy.Length == 0 ? source.List : source.List.FindAll(isShown));
        if (_reverseList)
            _list.Reverse();
    }

    /// <summary>
    /// Case counts, and an empty filter lets every id through.
    /// </summary>
    private bool isShown(IDataContext item) => item.id.Contains(_filterBy, StringComparison.Ordinal);

    private void onItemsAdded(List<IDataContext> items)
    {
        foreach (var item in items)
            onItemAdded(item);
    }

    private void onItemAdded(IDataContext item)
    {
        initList(false);
        if (isShown(item))
            scroll?.onItemAdded(item.id);
    }

    private void onItemRemoved(IDataContext item)
    {
        // The scroll view finds the row by the removed id, then fills its rows from the copy
        // renewed here.
        initList(false);
        if (isShown(item))
            scroll?.onItemRemoved(item.id);
    }

    private void onItemUpdated(int index, DynamicScrollViewMultipleItem slot)
    {
        if (list == null)
            return;
        // This can shorten the copy after the scroll view has compared the index with the count,
        // hence the second check below.
        initList(false);
        if (index < _list.Count)
            show(_list[index], slot);
    }
}
