using System.Numerics;

namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>Lets a list glide from one of its items to another. Stands on the content of the list, beside its layout group.</summary>
public sealed class ScrollMover : Component
{
    [Field] private float _duration = 1;
    [Field] private ScrollView? _scrollRect;
    [Field] private Transform? _viewport;
    [Field] private Transform? _content;

    private Action? _onComplete;
    private float _start;
    private float _target;
    private float _t;
    private bool _moving;

    /// <summary>How long it glides.</summary>
    public float moveDuration { get => _duration; set => _duration = value; }

    /// <summary>Glides from an item to another and then calls back.</summary>
    public void move(int indexFrom, int indexTo, Action? onComplete)
    {
        _onComplete = onComplete;
        moveScroll(indexFrom, indexTo);
    }

    /// <summary>Glides from an item to another.</summary>
    public void moveScroll(int indexFrom, int indexTo)
    {
        position = calculateNormalizedScrollPosition(indexFrom);
        (_start, _target) = (position, calculateNormalizedScrollPosition(indexTo));
        _t = 0;
        _moving = true;
    }

    /// <summary>How far the list must be scrolled for an item to be in the middle.</summary>
    public float calculateNormalizedScrollPosition(int itemIndex)
    {
        var list = _content ?? transform;
        if (get<LineGroup>() is not { } layout || _viewport == null)
            return 1;
        var row = itemIndex >= 0 && itemIndex < list.childCount ? list.child(itemIndex).rect.size : Vector2.Zero;
        return RowPositions.find(layout, list.rect.size, _viewport.rect.size, row, itemIndex, Anchor.CENTER) ?? 1;
    }

    /// <summary>Lets the player scroll, or not.</summary>
    public void setScrollEnabled(bool isEnabled)
    {
        if (_scrollRect != null)
            _scrollRect.enabled = isEnabled;
    }

    /// <inheritdoc/>
    protected override void onFrame()
    {
        if (!_moving)
            return;
        _t += World.current.clock.deltaTime / _duration;
        if (_t >= 1)
        {
            _t = 1;
            _moving = false;
            _onComplete?.Invoke();
        }
        position = _start + (_target - _start) * _t;
    }

    private bool isVertical => get<VerticalGroup>() != null;

    private float position
    {
        get => _scrollRect?.getPosition(isVertical) ?? 0;
        set => _scrollRect?.setPosition(isVertical, value);
    }
}
