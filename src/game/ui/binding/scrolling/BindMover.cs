namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>The base of views that let a screen's context move a list.</summary>
public abstract class BindMover : BindView
{
    [Field] private string _indexFrom = "";
    [Field] private string _indexTo = "";
    [Field] private string _eventToStart = "";
    [Field] private string _commandToComplete = "";
    [Field] private string _blockScroll = "";
    [Field] private string _durationKey = "";

    private SceneEvent<bool>? _scrollSwitch;

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        follow<float>(_durationKey, setDuration);
        answer(_eventToStart, () => move(read(_indexFrom, 0), read(_indexTo, 0), () => runCommand(_commandToComplete)));
        follow<SceneEvent<bool>>(_blockScroll, followSwitch);
    }

    /// <summary>Says how long the move takes.</summary>
    protected abstract void setDuration(float seconds);

    /// <summary>Moves, and then calls back.</summary>
    protected abstract void move(int from, int to, Action onComplete);

    /// <summary>Lets the player scroll, or not.</summary>
    protected abstract void setScrollEnabled(bool isEnabled);

    /// <summary>The value of a key, or what it is while there is none.</summary>
    protected T read<T>(string key, T missing)
    {
        var path = getFullPath(key);
        return getModel().getRootContext().getValueByPath(path) switch
        {
            null => missing,
            T value => value,
            var other => throw Values.mismatch(other, typeof(T), path, this),
        };
    }

    /// <inheritdoc/>
    protected override void onDestroyed()
    {
        base.onDestroyed();
        _scrollSwitch?.remove(setScrollEnabled);
    }

    private void followSwitch(SceneEvent<bool> next)
    {
        _scrollSwitch?.remove(setScrollEnabled);
        _scrollSwitch = next;
        next.add(setScrollEnabled);
    }
}
