namespace Velmora.Game.Ui.Binding;

/// <summary>The base of views that show one value.</summary>
public abstract class BindValue<T> : BindView
{
    [Field] private string _key = "";

    /// <summary>The key as written in the screen.</summary>
    protected string key => _key;

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        follow<T>(_key, show);
    }

    /// <summary>Shows a value that is there.</summary>
    protected abstract void show(T value);
}
