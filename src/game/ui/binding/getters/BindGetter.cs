namespace Velmora.Game.Ui.Binding.Getters;

/// <summary>
/// The base of views that tell a context about themselves: they store a function under their key, as soon as its context is there.
/// </summary>
public abstract class BindGetter : BindView
{
    [Field] private string _key = "";

    private string _path = "";

    /// <summary>What it has stored last.</summary>
    private Delegate? _function;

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

    /// <summary>The function that stands in for it once the element is gone, and doesn't keep it alive.</summary>
    protected abstract Delegate getterOfNothing();

    /// <inheritdoc/>
    protected override void onDestroyed()
    {
        base.onDestroyed();
        getModel().unregisterContextListener(publish);
        // Another element may have taken its place.
        if (_function != null && context?[valueName] == (object)_function)
            context[valueName] = getterOfNothing();
    }

    /// <summary>Stores the function, if there is a context for it.</summary>
    protected void publish() => context?[valueName] = _function = getter();

    private IDataContext? context => getModel().getContext(Utills.getContextPath(_path));

    private string valueName => Utills.getValueName(_path);
}
