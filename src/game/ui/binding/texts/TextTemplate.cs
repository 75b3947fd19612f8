using System.Text;
using System.Text.RegularExpressions;

namespace Velmora.Game.Ui.Binding.Texts;

/// <summary>A text such as "{{lives}} of {{maxLives}}" whose keys are filled in with values.</summary>
internal sealed partial class TextTemplate
{
    // Plain pieces and, between them, full paths.
    private readonly string[] _parts;
    private readonly StringBuilder _text = new();

    internal TextTemplate(string template, Func<string, string> getFullPath)
    {
        _parts = placeholder.Split(template);
        for (var i = 1; i < _parts.Length; i += 2)
            _parts[i] = getFullPath(_parts[i]);
    }

    /// <summary>The full paths of all keys, each once.</summary>
    internal IEnumerable<string> paths => _parts.Where(static (_, i) => i % 2 == 1).Distinct();

    /// <summary>The text with the present values; for a missing one it says so.</summary>
    internal string fill(IModel model, out bool isComplete)
    {
        _text.Clear();
        isComplete = true;
        for (var i = 0; i < _parts.Length; i++)
        {
            if (i % 2 == 0)
                _text.Append(_parts[i]);
            else if (model.getRootContext().getValueByPath(_parts[i]) is { } value)
                _text.Append(value);
            else
            {
                isComplete = false;
                _text.Append("binding error : ").Append(_parts[i]);
            }
        }
        return _text.ToString();
    }

    [GeneratedRegex(@"\{\{([^}]*)\}\}")]
    private static partial Regex placeholder { get; }
}
