namespace Velmora.Game.Ui.Binding.Texts;

/// <summary>The base of views that show one value as the text of their label.</summary>
public abstract class BindSingleText : BindView
{
    [Field] private string _key = "";

    private Label? _label;

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        _label = get<Label>();
        var path = getFullPath(_key);
        listen(path, show);
        show(getModel().getRootContext().getValueByPath(path));
    }

    private void show(object? value)
    {
        if (_label != null)
            _label.text = value?.ToString() ?? "binding error : " + _key;
    }
}
