namespace Velmora.Game.Ui.Binding;

/// <summary>The base of every component that shows or drives a piece of the screen from the model.</summary>
public abstract class BindView : Component
{
    /// <summary>The context to which keys without a leading dot belong; list views point it at their items.</summary>
    [Field] public string rootContextPath = "";

    /// <summary>Reads the keys and starts to listen; called at creation and whenever the view is pointed at another context.</summary>
    public abstract void init();

    /// <summary>Points the view at another context.</summary>
    public void reInit(string path)
    {
        rootContextPath = path;
        init();
    }

    /// <summary>The model of the running game.</summary>
    protected IModel getModel() => Model.instance;

    /// <summary>The path from the root that a key means. A leading dot makes the key absolute.</summary>
    protected string getFullPath(string key)
    {
        if (key.StartsWith('.'))
            return key[1..];
        return rootContextPath.Length == 0 ? key : rootContextPath + "." + key;
    }

    /// <inheritdoc/>
    protected override void onCreated() => init();
}
