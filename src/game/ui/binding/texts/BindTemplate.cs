using System.Text;
using System.Text.RegularExpressions;

namespace Velmora.Game.Ui.Binding.Texts;

/// <summary>
/// The base of views that fill a text such as "{{lives}} of {{maxLives}}" with values. While one is missing, the label shows
/// the text that the screen gave it, or what is missing if it gave none.
/// </summary>
public abstract partial class BindTemplate : BindView
{
    [Field] private string _template = "";

    // The text falls apart into plain pieces and, between them, full paths.
    private string[] _parts = [];
    private readonly StringBuilder _text = new();
    private Label? _label;
    private string? _default;

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        _label = get<Label>();
        _default ??= _label?.text;
        _parts = placeholder.Split(_template);
        for (var i = 1; i < _parts.Length; i += 2)
            _parts[i] = getFullPath(_parts[i]);
        foreach (var path in _parts.Where(static (_, i) => i % 2 == 1).Distinct())
            listen(path, fill);
        fill(null);
    }

    [GeneratedRegex(@"\{\{([^}]*)\}\}")]
    private static partial Regex placeholder { get; }

    private void fill(object? changed)
    {
        _text.Clear();
        var isMissing = false;
        for (var i = 0; i < _parts.Length; i++)
        {
            if (i % 2 == 0)
                _text.Append(_parts[i]);
            else if (getModel().getRootContext().getValueByPath(_parts[i]) is { } value)
                _text.Append(value);
            else
            {
                isMissing = true;
                _text.Append("binding error : ").Append(_parts[i]);
            }
        }
        if (_label != null)
            _label.text = isMissing && !string.IsNullOrEmpty(_default) ? _default : _text.ToString();
    }
}
