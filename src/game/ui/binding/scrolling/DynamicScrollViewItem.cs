using System.Numerics;

namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>A row of a long list that is used for one item after the other.</summary>
public class DynamicScrollViewItem : Component, IDynamicScrollViewItem
{
    /// <summary>What decides how long the row is.</summary>
    [Field] protected Transform? content;
    [Field] private bool calculateSizeDynamically = true;

    /// <summary>Whether the row is longer than its content by twice the margin before it.</summary>
    [Field] private bool setupOffsetFromRoot;
    [Field] private float offset;

    /// <summary>No row gets shorter than this; 0 takes the length that it has at first.</summary>
    [Field] private float initSize;

    private CanvasGroup? _group;

    /// <inheritdoc/>
    public string key { get; private set; } = "";

    /// <inheritdoc/>
    public string id => name;

    /// <inheritdoc/>
    public Direction direction { get; private set; }

    /// <inheritdoc/>
    public float space { get; private set; }

    /// <inheritdoc/>
    public bool isActive => !isDestroyed && sceneObject.activeSelf;

    /// <inheritdoc/>
    public float size => transform.rect.size[_axis] + space;

    /// <inheritdoc/>
    public Vector2 anchoredPosition { get => transform.anchoredPosition; set => transform.anchoredPosition = value; }

    /// <inheritdoc/>
    public float anchoredPositionValue => anchoredPosition[_axis];

    /// <inheritdoc/>
    public bool isVisible => !isDestroyed && group.alpha != 0;

    /// <summary>Says in which list it stands.</summary>
    public void init(string key, Direction direction, float space)
    {
        this.key = key;
        this.direction = direction;
        this.space = space;
    }

    /// <inheritdoc/>
    public void setActive(bool active) => sceneObject.setActive(active);

    /// <inheritdoc/>
    public void setVisible(bool visible)
    {
        group.alpha = visible ? 1 : 0;
        group.interactable = group.blocksTouches = visible;
    }

    /// <inheritdoc/>
    public virtual void updateSize()
    {
        var (length, wanted) = (transform.rect.size[_axis], calculateContentSize()[_axis]);
        if (MathF.Abs(wanted - length) > 1e-6f * Math.Max(wanted, length))
            transform.setSize(_axis, wanted);
    }

    /// <inheritdoc/>
    public Vector2 calculateContentSize()
    {
        var size = transform.rect.size;
        if (!calculateSizeDynamically || content == null)
            return size;
        if (initSize == 0)
            initSize = size[_axis];
        if (setupOffsetFromRoot && offset == 0)
            offset = 2 * MathF.Abs(content.anchoredPosition[_axis]);
        size[_axis] = Math.Max(content.rect.size[_axis] + offset, initSize);
        return size;
    }

    /// <inheritdoc/>
    public float calculateSize() => calculateContentSize()[_axis] + space;

    /// <inheritdoc/>
    public Transform getTransform() => transform;

    /// <inheritdoc/>
    public Transform? getContentTransform() => content;

    /// <inheritdoc/>
    public void setParent(Transform parent, bool keepWorldPlace) => transform.setParent(parent, keepWorldPlace);

    private int _axis => direction == Direction.Vertical ? 1 : 0;

    private CanvasGroup group => _group ??= sceneObject.getOrAdd<CanvasGroup>();
}
