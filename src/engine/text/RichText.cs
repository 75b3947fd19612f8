/*
 * Splits a marked-up string into plain letters and spans that tell how each stretch of them looks.
 * parse walks the text once; readTag changes a copy of the current look, and endSpan stores the
 * letters gathered so far before the new look takes over. The spans therefore follow each other
 * without gaps, and none is empty. Only when the letters are complete can TextDirection work out
 * their levels. Each parse empties the lists first, so what an earlier one left in them is gone.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>Text taken apart into letters and their looks. What is no known tag stays as it was written.</summary>
internal sealed class RichText
{
    private const char _iconLetter = '\uFFFC';
    private const string _icons = "Textures/UI/UILibrary/TextIcons";

    /// <summary>
    /// Holds the sizes to go back to, whereas _colors holds the open colours themselves, the
    /// current one last.
    /// </summary>
    private readonly List<float> _sizes = [];
    private readonly List<Color> _colors = [];
    /// <summary>
    /// The look in force. Its start is the index in letters where the open span begins, and its
    /// link is an index into links, or -1 outside of them.
    /// </summary>
    private TextSpan _look;

    internal List<char> letters { get; } = [];

    internal List<TextSpan> spans { get; } = [];

    internal List<string> links { get; } = [];

    /// <summary>Where each letter is read from, as <see cref="TextDirection"/> has it; null where all of it is read from the left.</summary>
    internal byte[]? levels { get; private set; }

    /// <summary>Whether lines begin at the right.</summary>
    internal bool beginsRight { get; private set; }

    /// <summary>Takes a text apart.</summary>
    /// <param name="text">The text.</param>
    /// <param name="size">The text size outside of any tag.</param>
    /// <param name="hasTags">Without them everything is shown as it was written.</param>
    internal void parse(string text, float size, bool hasTags)
    {
        letters.Clear();
        spans.Clear();
        links.Clear();
        _sizes.Clear();
        _colors.Clear();
        _look = new TextSpan { size = size, link = -1 };
        for (var at = 0; at < text.Length; at++)
        {
            // If the tag is not known, only its '<' is kept and reading goes on right behind it.
            // So in "a < b <b>" the first '<' reaches to the only '>' and fails, but the bold tag
            // is still found.
            var end = hasTags && text[at] == '<' ? text.IndexOf('>', at) : -1;
            if (end > 0 && readTag(text.AsSpan(at + 1, end - at - 1), size))
                at = end;
            else if (text[at] != '\r')
                letters.Add(text[at]);
        }
        endSpan();
        // Sentences of the game keep their order around a foreign name; what players write has its own.
        levels = TextDirection.resolve(CollectionsMarshal.AsSpan(letters), !hasTags, out var isFromRight);
        beginsRight = isFromRight;
    }

    private bool readTag(ReadOnlySpan<char> tag, float normalSize)
    {
        var cut = tag.IndexOf('=');
        var value = cut >= 0 ? tag[(cut + 1)..].Trim() : default;
        // Without a value, blanks and slashes at the end are dropped, so "br/" is read as "br".
        var name = cut >= 0 ? tag[..cut].TrimEnd() : tag.TrimEnd(" /");
        var look = _look;
        switch (name)
        {
            case "b": look.isBold = true; break;
            case "/b": look.isBold = false; break;
            case "i": look.isItalic = true; break;
            case "/i": look.isItalic = false; break;
            case "u": look.isUnderlined = true; break;
            case "/u": look.isUnderlined = false; break;
            case "br" or "/br":
                letters.Add('\n');
                return true;
            // A value that cannot be read fails the guard, and the tag goes on to the default arm,
            // which tries its name as a colour.
            case "size" when tryReadSize(value, normalSize, out var size):
                _sizes.Add(look.size);
                look.size = size;
                break;
            case "/size":
                look.size = pop(_sizes, normalSize);
                break;
            case "color" when tryReadColor(value, out var color):
                startColor(ref look, color);
                break;
            case "/color":
                // With red and then blue open, closing gives red, and closing again gives null,
                // which leaves the colour to whoever draws the text.
                look.color = _colors.Count > 1 ? _colors[^2] : null;
                if (_colors.Count > 0)
                    _colors.RemoveAt(_colors.Count - 1);
                break;
            case "link" when value.Length > 0:
                look.link = links.Count;
                links.Add(unquote(value).ToString());
                break;
            case "/link": look.link = -1; break;
            case "sprite" or "sprite name": return addIcon(value);
            default:
                if (!Color.tryParse(name, out var plain))
                    return false;
                startColor(ref look, plain);
                break;
        }
        // The letters so far must be stored with the old look before the copy replaces it. The
        // copy still carries the old start, so that is set anew.
        endSpan();
        _look = look with { start = letters.Count };
        return true;
    }

    /// <summary>
    /// False keeps the tag as written, and nothing has been changed by then. For a quoted coin_icon
    /// the closing quote is found at 9 behind the first, so value[1..10] is the bare name.
    /// </summary>
    private bool addIcon(ReadOnlySpan<char> value)
    {
        // The tag reads sprite="coin_icon" index=0; each icon is a picture of its own, so the index is always 0.
        if (value.StartsWith("\"") && value[1..].IndexOf('"') is var end and >= 0)
            value = value[1..(end + 1)];
        else if (value.IndexOf(' ') is var blank and > 0)
            value = value[..blank];
        var path = value.Contains('/') ? value.ToString() : $"{_icons}/{value}";
        if (Sprites.load(path) is not { } icon)
            return false;
        // The icon gets a span of exactly one letter. The look is copied before the icon is put
        // into it, so the text behind goes on as before.
        endSpan();
        var look = _look;
        letters.Add(_iconLetter);
        _look = look with { icon = icon, start = letters.Count - 1 };
        endSpan();
        _look = look with { start = letters.Count };
        return true;
    }

    private void startColor(ref TextSpan look, Color color)
    {
        _colors.Add(color);
        look.color = color;
    }

    private void endSpan()
    {
        // Tags that follow each other directly leave nothing between them, and no span is stored.
        if (letters.Count > _look.start)
            spans.Add(_look with { length = letters.Count - _look.start });
        _look.start = letters.Count;
    }

    private static float pop(List<float> stack, float otherwise)
    {
        if (stack.Count == 0)
            return otherwise;
        var last = stack[^1];
        stack.RemoveAt(stack.Count - 1);
        return last;
    }

    private static bool tryReadSize(ReadOnlySpan<char> value, float normal, out float size)
    {
        value = unquote(value);
        var isPercent = value.EndsWith("%");
        if (!float.TryParse(value.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out size) || !float.IsFinite(size))
            return false;
        // At a normal size of 20, "150%" gives 30, "+5" gives 25, and "-30" gives -10, which is
        // raised to 1. Percent is tested first, so "+50%" gives 10. There is a value[0], since an
        // empty text would not have parsed.
        if (isPercent)
            size *= normal / 100;
        else if (value[0] is '+' or '-')
            size += normal;
        size = Math.Clamp(size, 1, 1000);
        return true;
    }

    private static bool tryReadColor(ReadOnlySpan<char> value, out Color color)
    {
        value = unquote(value);
        if (Color.tryParse(value, out color))
            return true;
        // An unknown name does not make FromName fail, so IsKnownColor has to tell. System colours
        // are refused, as they depend on the machine.
        var named = System.Drawing.Color.FromName(value.ToString());
        color = Color.fromBytes(named.R, named.G, named.B, named.A);
        return named.IsKnownColor && !named.IsSystemColor;
    }

    private static ReadOnlySpan<char> unquote(ReadOnlySpan<char> value) => value.Trim("\"'");
}
