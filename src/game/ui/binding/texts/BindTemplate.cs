namespace Velmora.Game.Ui.Binding.Texts;

/// <summary>
/// The base of views that fill a text such as "{{lives}} of {{maxLives}}" with values. While one is missing, the label shows
/// the text that the screen gave it, or what is missing if it gave none.
/// </summary>
public abstract class BindTemplate : BindView
{
    [Field] private string _template = "";

    private TextTemplate? _text;
    private Label? _label;
    private string? _default;

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        _label = get<Label>();
        _default ??= _label?.text;
        _text = new TextTemplate(_template, getFullPath);
        foreach (var path in _text.paths)
            listen(path, fill);
        fill(null);
    }

    private void fill(object? changed)
    {
        if (_label == null || _text == null)
            return;
        var text = _text.fill(getModel(), out var isComplete);
        _label.text = isComplete || string.IsNullOrEmpty(_default) ? text : _default;
    }
}
