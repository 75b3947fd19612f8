namespace Velmora.Game.Ui.Binding.Getters;

/// <summary>
/// The base of views that tell a context about themselves: they store a function under their key, as soon as its context is there.
/// </summary>
public abstract class BindGetter : BindView
{
    [Field] private string _key = "";

    private string _path = "";

    /// <inheritdoc/>
    public override void init()
    {
        getModel().unregisterContextListener(publish);
        _path = getFullPath(_key);
        if (!_path.Contains('.'))
            return;
        publish();
        getModel().registerContextListener(Utills.getContextPath(_path), publish);
    }

    /// <summary>The function that tells where or what the element is.</summary>
    protected abstract Delegate getter();

    /// <summary>The function that stands in for it once the element is gone; null leaves the last one.</summary>
    protected virtual Delegate? getterOfNothing() => null;

    /// <inheritdoc/>
    protected override void onDestroyed()
    {
        base.onDestroyed();
        getModel().unregisterContextListener(publish);
        if (getterOfNothing() is { } nothing)
            store(nothing);
    }

    /// <summary>Stores the function, if there is a context for it.</summary>
    protected void publish() => store(getter());

    private void store(Delegate function)
    {
        if (getModel().getContext(Utills.getContextPath(_path)) is { } context)
            context[Utills.getValueName(_path)] = function;
    }
}
