using Velmora.Game.App.Session;

namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>Lets an item of a list climb past its neighbours to another place. Stands beside a <see cref="ScrollMover"/>.</summary>
public sealed class ScrollItemMover : Component
{
    [Field] private float _duration = 0.5f;
    [Field] private Ease _easeing = Ease.Linear;
    [Field] private ScrollView? _scrollRect;
    [Field] private SizeFitter? _contentSizeFitter;

    private Routine? _moving;

    /// <summary>How long the whole way takes.</summary>
    public float moveDuration { get => _duration; set => _duration = value; }

    /// <summary>Moves an item to another place, with the list gliding along if it should, and then calls back.</summary>
    public void changePositionTo(int indexFrom, int indexTo, bool needToMoveScroll, Action? onComplete)
    {
        if (indexFrom == indexTo)
        {
            onComplete?.Invoke();
            return;
        }
        if (needToMoveScroll)
            get<ScrollMover>()?.move(indexFrom, indexTo, null);
        // On the session, so that the item arrives even when the list is closed meanwhile.
        _moving = GameSession.Instance?.run(moveOn(indexFrom, indexTo, onComplete));
    }

    /// <summary>Lets two items change places.</summary>
    /// <returns>Whether they can.</returns>
    public bool swap(int indexFrom, int indexTo, float duration, Ease easing, Action? onComplete)
    {
        if (get<LayoutGroup>() is not { } layout)
        {
            Log.error("[ScrollItemMover] can't find LayoutGroup component");
            return false;
        }
        Transform moved = transform.child(indexFrom), other = transform.child(indexTo);
        var (from, to) = (moved.localPosition, other.localPosition);
        setLayoutEnabled(layout, false);
        other.tweenLocalPosition(other.localPosition with { Y = from.Y }, duration).ease(easing);
        moved.tweenLocalPosition(moved.localPosition with { Y = to.Y }, duration).ease(easing).onComplete(() =>
        {
            moved.siblingIndex = indexTo;
            other.siblingIndex = indexFrom;
            setLayoutEnabled(layout, true);
            onComplete?.Invoke();
        });
        return true;
    }

    /// <summary>Lets the player scroll, or not.</summary>
    public void setScrollEnabled(bool isEnabled)
    {
        if (_scrollRect != null)
            _scrollRect.enabled = isEnabled;
    }

    /// <inheritdoc/>
    protected override void onDestroyed() => _moving?.stop();

    private IEnumerator<Wait> moveOn(int from, int to, Action? onComplete)
    {
        var length = _duration / Math.Max(1, Math.Abs(from - to));
        for (var i = from; i != to;)
        {
            var next = i + Math.Sign(to - i);
            var isDone = false;
            if (!swap(i, next, length, _easeing, () => isDone = true))
                break;
            while (!isDone)
                yield return Wait.frame;
            i = next;
        }
        setScrollEnabled(true);
        onComplete?.Invoke();
    }

    private void setLayoutEnabled(LayoutGroup layout, bool isEnabled)
    {
        layout.enabled = isEnabled;
        if (_contentSizeFitter != null)
            _contentSizeFitter.enabled = isEnabled;
    }
}
