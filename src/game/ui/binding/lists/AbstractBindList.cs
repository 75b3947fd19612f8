namespace Velmora.Game.Ui.Binding.Lists;

/// <summary>
/// The base of lists whose children are the views of the items. An item that comes or goes makes or takes away one view; any
/// other change builds all anew, at once.
/// </summary>
public abstract class AbstractBindList : OrderedList
{
    [Field, NoKey] private string _filterBy = "";
    [Field] private string _contextFilterBy = "";
    [Field] private string _itemsCreated = "";

    private DataListContext? _source;
    private int _count;

    /// <summary>Raised after the view of an item was made.</summary>
    public event Action<IDataContext> onItemViewCreated = static _ => { };

    /// <summary>The items of the list context; none until it is registered.</summary>
    public IReadOnlyList<IDataContext> items => list?.List ?? [];

    /// <inheritdoc/>
    public override void init()
    {
        getModel().unregisterContextListener(populate);
        getModel().registerContextListener(listPath, populate);
        if (list is { } items)
            items.ActionType = DataListContextActionType.Update;
        populate();
    }

    /// <summary>The view of an item, or null.</summary>
    public SceneObject? getViewByContext(IDataContext item)
    {
        for (var i = 0; i < transform.childCount; i++)
            if (item.id.Length > 0 && transform.child(i).sceneObject.name == item.id)
                return transform.child(i).sceneObject;
        return null;
    }

    /// <summary>What the view of an item is made of; null leaves the item out.</summary>
    protected abstract SceneObject? getTemplate(IDataContext item);

    /// <summary>Makes a view, whose own views know their context already.</summary>
    protected virtual SceneObject instantiateView(SceneObject template) => template.copy(transform);

    /// <summary>Does away with a view.</summary>
    protected virtual void destroyView(SceneObject view) => view.destroy();

    /// <summary>Makes the view of an item that has come, in its place.</summary>
    protected virtual void addItem(IDataContext item, List<IDataContext> items)
    {
        if (createNewItem(item) is { } view && isOrdered && getSortedList(items).IndexOf(item) is >= 0 and var place)
            view.transform.siblingIndex = place;
    }

    /// <summary>Makes the view of an item, behind all others.</summary>
    protected virtual SceneObject? createNewItem(IDataContext item)
    {
        if (getTemplate(item) is not { } template)
        {
            Log.error($"{sceneObject.path} has no template for {item.path}");
            return null;
        }
        template.pointViewsAt(item.path);
        var view = instantiateView(template);
        attach(view, item);
        onItemViewCreated(item);
        return view;
    }

    /// <inheritdoc/>
    protected override void onDestroyed()
    {
        base.onDestroyed();
        getModel().unregisterContextListener(populate);
    }

    private void populate()
    {
        if (list is not { } items)
            return;
        switch (lastChange(items))
        {
            case DataListContextActionType.Remove when items.ActiveItem is { } item:
                if (getViewByContext(item) is { } view)
                    destroyView(view);
                break;
            case DataListContextActionType.Add when items.ActiveItem is { } item:
                addItem(item, items.List);
                break;
            default:
                updateItems(items.List);
                break;
        }
        filterByName();
        filterByValue(items.List);
    }

    // A list names only the last item that came or went. When it was registered anew or several changed, all rows are due.
    private DataListContextActionType lastChange(DataListContext items)
    {
        var isSingle = items == _source
            && (items.ActionType == DataListContextActionType.Add ? items.Count == _count + 1 : items.Count >= _count - 1);
        (_source, _count) = (items, items.Count);
        return isSingle ? items.ActionType : DataListContextActionType.Update;
    }

    private void updateItems(List<IDataContext> items)
    {
        for (var i = transform.childCount; i > 0; i--)
            destroyView(transform.child(0).sceneObject);
        foreach (var item in getSortedList(items))
            createNewItem(item);
        runCommand(_itemsCreated);
    }

    private void filterByName()
    {
        for (var i = 0; _filterBy.Length > 0 && i < transform.childCount; i++)
            transform.child(i).sceneObject.setActive(transform.child(i).sceneObject.name.Contains(_filterBy, StringComparison.Ordinal));
    }

    private void filterByValue(List<IDataContext> items)
    {
        if (_contextFilterBy.Length == 0)
            return;
        var shown = isOrdered ? getSortedList(items) : items;
        for (var i = 0; i < Math.Min(shown.Count, transform.childCount); i++)
            transform.child(i).sceneObject.setActive(shown[i][_contextFilterBy] is not false);
    }
}
