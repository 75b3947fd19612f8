/*
 * Waits until a list has rows, works out the scroll position for an item number, and goes there at
 * once or frame by frame. A new number reaches show, which keeps it in _delayed and starts moveTo
 * if the view is active; if not, onEnabled starts it later. moveTo takes the wanted position from
 * RowPositions and either sets it or leaves _start, _target and _speed to onFrame.
 */
using Velmora.Game.Ui.Binding.Lists;

namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>
/// Scrolls a list to the item with a number, at once or at a certain speed. Stands beside
/// the list's layout group; all rows are as large as the first.
/// </summary>
public sealed class BindScrollIndexPosition : BindView
{
    [Field] private string _key = "";
    [Field] private string _speedKey = "";
    [Field] private ScrollView? _scrollRect;
    [Field] private Transform? _viewport;
    [Field] private Transform? _content;
    [Field] private BaseBindList? _boundList;

    /// <summary>
    /// Starts as true, so that without a bound list moveTo doesn't wait for an event that never
    /// comes.
    /// </summary>
    private bool _itemsPopulated = true;
    private bool _moving;
    private float _t;
    private float _start;
    private float _target;
    private float _speed;

    /// <summary>Where it still has to go, perhaps only when it is shown again.</summary>
    private int? _delayed;

    /// <summary>Where the item is shown.</summary>
    [Field] public Anchor anchor { get; set; }

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        if (_boundList != null)
        {
            // A repeated init would otherwise add the handlers twice.
            unfollowList();
            _boundList.instantialtionStart += onListStarted;
            _boundList.instantialtionFinished += onListFinished;
        }
        follow<int>(_key, show);
    }

    /// <inheritdoc/>
    protected override void onEnabled()
    {
        if (_delayed is { } index)
            run(moveTo(index));
    }

    /// <inheritdoc/>
    protected override void onDestroyed()
    {
        base.onDestroyed();
        unfollowList();
    }

    /// <inheritdoc/>
    protected override void onFrame()
    {
        if (!_moving)
            return;
        // _t is the share of the way already covered, so the time doesn't depend on the distance:
        // with speed 2 and a deltaTime of 0.125 it grows by 0.25 and arrives in four frames. The
        // cap at 1 keeps it from passing the target.
        _t = Math.Min(1, _t + _speed * World.current.clock.deltaTime);
        _moving = _t < 1;
        position = _start + (_target - _start) * _t;
    }

    private bool isVertical => get<VerticalGroup>() != null;

    /// <summary>
    /// Used only after moveTo has made sure that _scrollRect is set.
    /// </summary>
    private float position
    {
        get => _scrollRect!.getPosition(isVertical);
        set => _scrollRect!.setPosition(isVertical, value);
    }

    private void onListStarted() => _itemsPopulated = false;

    private void onListFinished() => _itemsPopulated = true;

    private void unfollowList()
    {
        if (_boundList == null)
            return;
        _boundList.instantialtionStart -= onListStarted;
        _boundList.instantialtionFinished -= onListFinished;
    }

    private void show(int index)
    {
        _delayed = index;
        if (isActiveAndEnabled)
            run(moveTo(index));
    }

    private IEnumerator<Wait> moveTo(int index)
    {
        if (_scrollRect == null || _content == null || _viewport == null || get<LineGroup>() is not { } layout)
        {
            Log.error($"{sceneObject.path} can't scroll: it needs a scroll view with window and content, and a layout group beside it");
            yield break;
        }
        while (!_itemsPopulated)
            yield return Wait.frame;
        yield return Wait.frame;
        // The first row is measured below, so there must be one.
        while (_content.childCount == 0)
            yield return Wait.frame;
        // Forgotten only now, so that enabling starts anew for a number still waiting for rows,
        // but not for one already handled.
        _delayed = null;
        if (RowPositions.find(layout, _content.rect.size, _viewport.rect.size, _content.child(0).rect.size, index,
            anchor) is not { } wanted)
            yield break;
        _speed = speed();
        // A speed of 0 or less jumps at once, and also ends a glide still under way.
        _moving = _speed > 0;
        (_t, _start, _target) = (0, position, wanted);
        if (!_moving)
            position = wanted;
    }

    private float speed()
    {
        var path = getFullPath(_speedKey);
        // A missing speed counts as 0; a value other than a float, even an int, throws.
        return getModel().getRootContext().getValueByPath(path) switch
        {
            null => 0,
            float value => value,
            var other => throw Values.mismatch(other, typeof(float), path, this),
        };
    }
}
