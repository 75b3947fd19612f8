using System.Numerics;
using Slot = Velmora.Game.Ui.Binding.Scrolling.DynamicScrollViewMultipleItem;

namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>
/// Scrolls over any number of items with as many rows as fit into its window, and three more. A row that has left the
/// window at one end goes to the other end and shows the item that comes next. Stands beside a <see cref="ScrollView"/>.
/// </summary>
public abstract class DynamicScrollView : Component
{
    private const int spareSlots = 3;
    private const float leastChange = 0.01f;

    private readonly List<Slot> _itemsInitOrder = [];
    private ScrollView? _scroll;
    private Routine? _creation;
    private float _peddingFromStart;
    private float _initItemSize;
    private float _prevAnchoredPosition;
    private float _contentSize;
    private float _savedContentSize;
    private int _itemIndex;
    private bool _invertScroll;
    private Func<int> _getTotalItemsCount = static () => 0;
    private Action<int, Slot> _itemUpdated = static (_, _) => { };

    /// <summary>The way in which the rows follow each other.</summary>
    public abstract Direction direction { get; }

    /// <summary>Whether it knows what to show.</summary>
    public bool isInitialized { get; private set; }

    /// <summary>The places from the first that shows an item to the last.</summary>
    public LinkedList<Slot> items { get; } = [];

    /// <summary>How many places are made.</summary>
    public int createItemCount => _initItemSize <= 0 ? 0 : (int)(viewportSize / _initItemSize) + spareSlots;

    /// <summary>Makes the rows and shows the first items. Called again, it begins anew with other rows.</summary>
    /// <param name="itemSize">The usual length of a row, which decides how many there are.</param>
    /// <param name="peddingFromStart">The space before the first row.</param>
    /// <param name="spaceBetweenItems">The space behind each row.</param>
    /// <param name="itemTemplates">The kinds of row by name.</param>
    /// <param name="itemUpdatedCallback">Shows an item, by its number, in a place.</param>
    /// <param name="itemsInitializedCallback">Called a frame later, when everything stands in its place.</param>
    /// <param name="getTotalItemsCount">The number of items.</param>
    /// <param name="invertScroll">Whether the list begins at the bottom, as in a chat.</param>
    public void init(
        float itemSize, float peddingFromStart, float spaceBetweenItems, IReadOnlyDictionary<string, SceneObject> itemTemplates,
        Action<int, Slot> itemUpdatedCallback, Action itemsInitializedCallback, Func<int> getTotalItemsCount, bool invertScroll)
    {
        removeRows();
        isInitialized = true;
        (_initItemSize, _peddingFromStart, _invertScroll) = (itemSize, peddingFromStart, invertScroll);
        (_itemUpdated, _getTotalItemsCount) = (itemUpdatedCallback, getTotalItemsCount);
        _prevAnchoredPosition = 0;
        _itemIndex = 0;
        if (invertScroll)
        {
            viewport.pivot = new Vector2(0.5f);
            viewport.localRotation = new Vector3(180, 0, 0);
        }
        _creation = run(createItems(itemTemplates, spaceBetweenItems, itemsInitializedCallback));
    }

    /// <summary>Shows a new item, if it falls among the rows.</summary>
    public void onItemAdded(string id)
    {
        updateItems();
        if (find(id) is { } slot)
            resizeContent(slot.size);
    }

    /// <summary>Closes the gap that an item leaves.</summary>
    public void onItemRemoved(string id)
    {
        if (find(id) is not { } slot)
            return;
        var gap = slot.size;
        updateItems();
        if (_contentSize < shownSize + _peddingFromStart)
        {
            initContentSize();
            updateItems();
        }
        else if (_contentSize + position <= viewportSize)
        {
            resizeContent(-gap);
            updateItems();
        }
        else if (_contentSize > _savedContentSize)
            resizeContent(-gap);
        else if (items.Last is { } last)
            _savedContentSize = resizeContent(last.Value.size - gap);
    }

    /// <summary>Goes back to the first item.</summary>
    public void reset()
    {
        scroll.stop();
        _contentSize = _savedContentSize = position = _prevAnchoredPosition = 0;
        _itemIndex = 0;
        items.Clear();
        foreach (var slot in _itemsInitOrder)
            items.AddLast(slot);
        updateItems();
        initContentSize();
    }

    /// <summary>Goes back to the first item in the next frame, unless the player reads further on.</summary>
    public void resetOnNextFrame(Component handler)
    {
        if (_contentSize > viewportSize + _initItemSize && scroll.getPosition(axis == 1) < 1 - _getTotalItemsCount() / _initItemSize)
            return;
        handler.run(resetLater());
    }

    /// <summary>Shows the items anew, from the first that is shown now.</summary>
    public void updateItems()
    {
        var index = _itemIndex;
        foreach (var slot in items)
            updateItem(index++, slot);
        updateItemsPositions();
    }

    /// <summary>Puts the rows one behind the other.</summary>
    public void updateItemsPositions()
    {
        var distance = _peddingFromStart - Math.Min(_prevAnchoredPosition, 0);
        foreach (var slot in items)
        {
            if (!slot.isActive)
                continue;
            place(slot, distance);
            distance += slot.size;
        }
    }

    /// <summary>Makes the list longer and returns how long it is.</summary>
    public float resizeContent(float addValue)
    {
        _contentSize += addValue;
        content.setSize(axis, _contentSize);
        return _contentSize;
    }

    /// <inheritdoc/>
    protected override void onEnabled()
    {
        if (_itemsInitOrder.Count > 0)
            reset();
    }

    /// <inheritdoc/>
    protected override void onFrame()
    {
        if (items.Count == 0)
            return;
        followContents();
        scrollDown();
        scrollUp();
    }

    private int axis => direction == Direction.Vertical ? 1 : 0;

    private ScrollView scroll => _scroll ??=
        get<ScrollView>() ?? throw new InvalidOperationException($"{sceneObject.path} needs a {nameof(ScrollView)} with a content");

    private Transform content => scroll.content!;

    private Transform viewport => scroll.viewport ?? transform;

    private float viewportSize => viewport.rect.size[axis];

    /// <summary>0 at the first item, and less the further the list is scrolled.</summary>
    private float position
    {
        get => axis == 1 ? -content.anchoredPosition.Y : content.anchoredPosition.X;
        set => content.anchoredPosition =
            axis == 1 ? content.anchoredPosition with { Y = -value } : content.anchoredPosition with { X = value };
    }

    private float shownSize
    {
        get
        {
            var size = 0f;
            foreach (var slot in items)
                if (slot.isActive)
                    size += slot.size;
            return size;
        }
    }

    private void removeRows()
    {
        if (_itemsInitOrder.Count == 0)
            return;
        _creation?.stop();
        scroll.stop();
        _contentSize = position = 0;
        foreach (var row in _itemsInitOrder.SelectMany(static slot => slot.items))
            row.sceneObject.destroy();
        _itemsInitOrder.Clear();
        items.Clear();
    }

    private IEnumerator<Wait> resetLater()
    {
        yield return Wait.frame;
        if (!isDestroyed)
            reset();
    }

    private IEnumerator<Wait> createItems(IReadOnlyDictionary<string, SceneObject> templates, float space, Action completed)
    {
        for (var i = 0; i < createItemCount; i++)
            updateItem(i, createItem(templates, space));
        updateItemsPositions();
        yield return Wait.frame;
        completed();
        initContentSize();
        updateItemsPositions();
    }

    private Slot createItem(IReadOnlyDictionary<string, SceneObject> templates, float space)
    {
        var slot = new Slot();
        foreach (var (key, template) in templates)
        {
            if (template.get<DynamicScrollViewItem>() == null)
            {
                Log.error($"{template.name} can't be a row of {sceneObject.path}: it has no {nameof(DynamicScrollViewItem)}");
                continue;
            }
            var view = template.copy(content);
            var item = view.get<DynamicScrollViewItem>()!;
            hang(view.transform);
            item.init(key, direction, space);
            view.setActive(true);
            slot.add(item);
        }
        items.AddLast(slot);
        _itemsInitOrder.Add(slot);
        return slot;
    }

    // Rows hang from the beginning of the list, in its middle. In a list that is turned over they are turned back.
    private void hang(Transform view)
    {
        var size = view.rect.size;
        view.anchorMin = view.anchorMax = new Vector2(0, 1);
        view.pivot = axis == 1 ? new Vector2(0.5f, _invertScroll ? 0 : 1) : new Vector2(0, 0.5f);
        view.sizeDelta = size;
        if (_invertScroll)
            view.localRotation = new Vector3(180, 0, 0);
    }

    private void place(Slot slot, float distance) => slot.anchoredPosition = axis == 1
        ? new Vector2(content.rect.width / 2, -distance)
        : new Vector2(distance, -content.rect.height / 2);

    private float distanceOf(Slot slot) => axis == 1 ? -slot.anchoredPositionValue : slot.anchoredPositionValue;

    private void updateItem(int index, Slot slot)
    {
        var isShown = index >= 0 && index < _getTotalItemsCount();
        slot.setActive(isShown);
        if (!isShown)
            return;
        _itemUpdated(index, slot);
        slot.updateSize();
    }

    /// <summary>What a row shows can change its size long after it was put in: the font for some words comes a moment later.</summary>
    private void followContents()
    {
        var hasChanged = false;
        foreach (var slot in items)
            if (slot.isActive && MathF.Abs(slot.calculateSize() - slot.size) > leastChange)
            {
                slot.updateSize();
                hasChanged = true;
            }
        if (!hasChanged)
            return;
        updateItemsPositions();
        _savedContentSize = Math.Max(_peddingFromStart - Math.Min(_prevAnchoredPosition, 0) + shownSize, viewportSize);
        var showsLast = _itemIndex + items.Count >= _getTotalItemsCount();
        if (showsLast || _contentSize < _savedContentSize)
            resizeContent(_savedContentSize - _contentSize);
    }

    private void initContentSize() => _savedContentSize = resizeContent(Math.Max(shownSize + _peddingFromStart, viewportSize));

    private Slot? find(string id)
    {
        foreach (var slot in items)
            if (slot.id == id)
                return slot;
        return null;
    }

    /// <summary>Takes the last row to the front when the player has come back before the first.</summary>
    private void scrollDown()
    {
        if (position <= _prevAnchoredPosition || _itemIndex == 0 || items.Last is not { } last)
            return;
        var slot = last.Value;
        var oldSize = slot.size;
        items.RemoveLast();
        items.AddFirst(last);
        var front = items.Where(static x => x.isActive).Select(distanceOf).DefaultIfEmpty(float.MaxValue).Min();
        updateItem(--_itemIndex, slot);
        if (!slot.isActive)
            return;
        if (front == float.MaxValue)
            front = distanceOf(slot);
        place(slot, front - slot.size);
        _prevAnchoredPosition += slot.size;
        _savedContentSize -= oldSize;
        if (_itemIndex > 0 || MathF.Abs(_prevAnchoredPosition) <= leastChange)
            return;
        // Rows that have changed since they were passed would hide the first, or leave a gap before it.
        position -= _prevAnchoredPosition;
        _prevAnchoredPosition = 0;
        updateItemsPositions();
    }

    /// <summary>Takes the first row to the end when the player has passed it and the second.</summary>
    private void scrollUp()
    {
        if (items.First is not { } first)
            return;
        var slot = first.Value;
        if (position - _prevAnchoredPosition > -(slot.size + (first.Next?.Value.size ?? 0)))
            return;
        _prevAnchoredPosition -= slot.size;
        var end = distanceOf(slot) + shownSize;
        items.RemoveFirst();
        items.AddLast(first);
        place(slot, end);
        updateItem(items.Count + _itemIndex, slot);
        _itemIndex++;
        _savedContentSize += slot.size;
        if (slot.isActive && _contentSize < _savedContentSize)
            resizeContent(slot.size);
    }
}
