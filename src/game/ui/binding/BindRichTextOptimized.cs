/*
 * Registers show as listener for the key's full path and also calls it once with the current
 * value, so the label is filled without waiting for a store.
 */
namespace Velmora.Game.Ui.Binding;

/// <summary>Shows one value as the text of the label on the same object.</summary>
public sealed class BindRichTextOptimized : BindView
{
    [Field] private string _key = "";

    private Label? _label;
    private IDisposable? _disposable;

    /// <inheritdoc/>
    public override void init()
    {
        // init runs again on reInit; without this the label would keep following the old path too.
        _disposable?.Dispose();
        _label = get<Label>();
        var path = getFullPath(_key);
        _disposable = getModel().registerListener(path, show);
        getModel().tryToGetValue<object>(path, out var value);
        show(value);
    }

    /// <inheritdoc/>
    protected override void onDestroyed() => _disposable?.Dispose();

    private void show(object? value)
    {
        if (_label != null)
            _label.text = value?.ToString() ?? "binding error : " + _key;
    }
}
