namespace Velmora.Game.Ui.Binding;

/// <summary>An ordered list of item contexts that tells list views what changed.</summary>
public class DataListContext : DataContext
{
    /// <summary>The value that holds the number of items.</summary>
    public const string CountKey = "Count";

    /// <summary>The value that tells whether there are none.</summary>
    public const string isEmptyKey = "isEmpty";

    private readonly Dictionary<IDataContext, string> _guids = new(ReferenceEqualityComparer.Instance);

    /// <summary>Makes an empty list.</summary>
    public DataListContext() => storeCount();

    /// <summary>Makes a list of items.</summary>
    public DataListContext(IEnumerable<IDataContext> items)
        : this() => AddRange(items, false);

    /// <summary>Raised after one item was added or inserted.</summary>
    public event Action<IDataContext>? onItemAdded;

    /// <summary>Raised after several items were added.</summary>
    public event Action<List<IDataContext>>? onItemsAdded;

    /// <summary>Raised after one item was removed.</summary>
    public event Action<IDataContext>? onItemRemoved;

    /// <summary>Raised after several items were removed.</summary>
    public event Action<List<IDataContext>>? onItemsRemoved;

    /// <summary>The items in their order.</summary>
    public List<IDataContext> List { get; private set; } = [];

    /// <summary>The item that the last change of a single item concerned.</summary>
    public IDataContext? ActiveItem { get; private set; }

    /// <summary>The kind of the last change.</summary>
    public DataListContextActionType ActionType { get; set; } = DataListContextActionType.Update;

    /// <summary>The number of items.</summary>
    public int Count => List.Count;

    /// <summary>An item by its place. Setting one replaces it in the list and does nothing else.</summary>
    public IDataContext this[int index]
    {
        get => List[index];
        set => List[index] = value;
    }

    /// <summary>Appends an item.</summary>
    public void Add(IDataContext item) => Insert(List.Count, item);

    /// <summary>Puts an item in a certain place.</summary>
    public void Insert(int index, IDataContext item)
    {
        enlist(item);
        List.Insert(index, item);
        ActiveItem = item;
        ActionType = DataListContextActionType.Add;
        storeCount();
        announce();
        onItemAdded?.Invoke(item);
    }

    /// <summary>Appends many items. List views add them to what they show, or build themselves anew.</summary>
    public void AddRange(IEnumerable<IDataContext> items, bool addAdditional)
    {
        var added = items.ToList();
        foreach (var item in added)
        {
            enlist(item);
            List.Add(item);
            ActiveItem = item;
        }
        ActionType = addAdditional ? DataListContextActionType.Add : DataListContextActionType.Update;
        storeCount();
        onItemsAdded?.Invoke(added);
        announce();
    }

    /// <summary>Removes an item.</summary>
    public void Remove(IDataContext item)
    {
        List.Remove(item);
        ActiveItem = item;
        ActionType = DataListContextActionType.Remove;
        storeCount();
        announce();
        onItemRemoved?.Invoke(item);
        dismiss(item);
    }

    /// <summary>Removes many items.</summary>
    public void RemoveRange(List<IDataContext> items)
    {
        ActionType = DataListContextActionType.Remove;
        foreach (var item in items.ToArray())
        {
            List.Remove(item);
            ActiveItem = item;
            dismiss(item);
        }
        storeCount();
        onItemsRemoved?.Invoke(items);
        announce();
    }

    /// <summary>Removes all items.</summary>
    public void Clear()
    {
        var removed = List.ToArray();
        List.Clear();
        storeCount();
        ActionType = DataListContextActionType.Update;
        announce();
        foreach (var item in removed)
            dismiss(item);
    }

    /// <summary>Takes over the items of a list in the order of a key, without telling anybody.</summary>
    public void sort<T>(DataListContext source, Func<IDataContext, T> key) => List = source.List.OrderBy(key).ToList();

    /// <summary>Changes with the items, their order and their names.</summary>
    public override int GetHashCode()
    {
        unchecked
        {
            var hash = 19;
            foreach (var item in List)
                hash = hash * 31 + item.GetHashCode();
            return hash;
        }
    }

    private void enlist(IDataContext item)
    {
        if (!_guids.TryGetValue(item, out var name))
            _guids[item] = name = Guid.NewGuid().ToString("D");
        registerContext(name, item);
    }

    private void dismiss(IDataContext item)
    {
        if (_guids.Remove(item, out var name))
            unregisterContext(name);
    }

    private void storeCount()
    {
        setValue(List.Count, CountKey);
        setValue(List.Count == 0, isEmptyKey);
    }

    private void announce() => model?.contextChanged(path);
}
