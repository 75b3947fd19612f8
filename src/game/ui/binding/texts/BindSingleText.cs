namespace Velmora.Game.Ui.Binding.Texts;

/// <summary>
/// The base of views that show one value as the text of their label. While it is missing, the label shows the text that the
/// screen gave it, or which key is missing if it gave none.
/// </summary>
public abstract class BindSingleText : BindView
{
    [Field] private string _key = "";

    private Label? _label;
    private string? _default;

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        _label = get<Label>();
        _default ??= _label?.text;
        var path = getFullPath(_key);
        listen(path, show);
        show(getModel().getRootContext().getValueByPath(path));
    }

    private void show(object? value)
    {
        if (_label != null)
            _label.text = value?.ToString() ?? (string.IsNullOrEmpty(_default) ? "binding error : " + _key : _default);
    }
}
