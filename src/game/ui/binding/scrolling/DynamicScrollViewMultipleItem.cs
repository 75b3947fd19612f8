using System.Numerics;

namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>A place in a long list: one row of each kind, of which the item chooses one.</summary>
public sealed class DynamicScrollViewMultipleItem : IDynamicScrollViewItem
{
    private readonly List<DynamicScrollViewItem> _items = [];

    /// <summary>The rows, one of each kind.</summary>
    public IReadOnlyList<DynamicScrollViewItem> items => _items;

    /// <inheritdoc/>
    public string key => cutItem?.key ?? "";

    /// <inheritdoc/>
    public string id => cutItem?.id ?? "";

    /// <inheritdoc/>
    public string name => id;

    /// <inheritdoc/>
    public Direction direction => cutItem?.direction ?? default;

    /// <inheritdoc/>
    public float space => cutItem?.space ?? 0;

    /// <inheritdoc/>
    public bool isActive => cutItem is { isActive: true };

    /// <inheritdoc/>
    public float size => cutItem?.size ?? 0;

    /// <inheritdoc/>
    public Vector2 anchoredPosition
    {
        get => cutItem?.anchoredPosition ?? Vector2.Zero;
        set
        {
            foreach (var item in _items)
                item.anchoredPosition = value;
        }
    }

    /// <inheritdoc/>
    public float anchoredPositionValue => cutItem?.anchoredPositionValue ?? 0;

    /// <inheritdoc/>
    public SceneObject? sceneObject => cutItem?.sceneObject;

    /// <inheritdoc/>
    public bool isVisible => _items.Exists(static x => x.isVisible);

    /// <summary>The row of a kind, or null.</summary>
    public DynamicScrollViewItem? getItem(string key) => _items.Find(x => x.key == key);

    /// <inheritdoc/>
    public void setActive(bool active)
    {
        foreach (var item in _items)
            item.setActive(active);
    }

    /// <inheritdoc/>
    public void setVisible(bool visible)
    {
        foreach (var item in _items)
            item.setVisible(visible);
    }

    /// <inheritdoc/>
    public void updateSize()
    {
        foreach (var item in _items)
            item.updateSize();
    }

    /// <inheritdoc/>
    public Vector2 calculateContentSize() => cutItem?.calculateContentSize() ?? Vector2.Zero;

    /// <inheritdoc/>
    public float calculateSize() => cutItem?.calculateSize() ?? 0;

    /// <inheritdoc/>
    public Transform? getTransform() => cutItem?.getTransform();

    /// <inheritdoc/>
    public Transform? getContentTransform() => cutItem?.getContentTransform();

    /// <inheritdoc/>
    public void setParent(Transform parent, bool keepWorldPlace)
    {
        foreach (var item in _items)
            item.setParent(parent, keepWorldPlace);
    }

    internal void add(DynamicScrollViewItem item) => _items.Add(item);

    /// <summary>The row that is seen, or the first.</summary>
    private DynamicScrollViewItem? cutItem
    {
        get
        {
            foreach (var item in _items)
                if (item.isActive && item.isVisible)
                    return item;
            return _items.Count > 0 ? _items[0] : null;
        }
    }
}
