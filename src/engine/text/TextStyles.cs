/*
 * Turns an XML list of style elements into TextStyle records and hands them out by name. load
 * finds the file and passes its root to read, which builds the styles from top to bottom, each
 * starting from its base or from the defaults, with set applying one attribute at a time. Any
 * value that can't be understood ends in error, whose exception load logs before it goes on with
 * no styles at all. After construction nothing changes any more.
 */
using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;

namespace Velmora.Engine;

/// <summary>The named looks of text, from assets/Fonts/styles.xml.</summary>
public sealed class TextStyles
{
    private readonly Dictionary<string, TextStyle> _byName;
    /// <summary>
    /// Stands in for unknown names, so that get has an answer even when no style was read.
    /// </summary>
    private readonly TextStyle _first;

    private TextStyles(List<TextStyle> styles, IReadOnlyList<string> fallbacks)
    {
        // Names must be unique, as ToDictionary throws on a repeated one. A style with a base but
        // no name of its own repeats the name of its base.
        _byName = styles.ToDictionary(x => x.name);
        _first = styles.FirstOrDefault() ?? new TextStyle();
        this.fallbacks = fallbacks;
    }

    /// <summary>The styles of the running game.</summary>
    public static TextStyles current => Fonts.current.styles;

    /// <summary>The fonts that are asked, in this order, for letters that a style's own font lacks.</summary>
    public IReadOnlyList<string> fallbacks { get; }

    /// <summary>The names of all styles.</summary>
    public IEnumerable<string> names => _byName.Keys;

    /// <summary>The style of that name, else the first one.</summary>
    public TextStyle get(string name) => _byName.GetValueOrDefault(name, _first);

    /// <summary>Whether there is a style of that name.</summary>
    public bool has(string name) => _byName.ContainsKey(name);

    /// <summary>Reads styles; an attribute that is missing is taken from the style named as its base.</summary>
    public static TextStyles read(XElement root)
    {
        var styles = new List<TextStyle>();
        foreach (var element in root.Elements("style"))
        {
            var basis = (string?)element.Attribute("base");
            // Only styles already read are searched, so a base has to stand above its heirs and
            // circles can't arise. Starting from the base's record itself is harmless, since set
            // makes copies.
            var style = basis == null
                ? new TextStyle()
                : styles.Find(x => x.name == basis) ?? throw error(element, $"there is no style {basis} above it");
            foreach (var attribute in element.Attributes())
                style = set(style, attribute);
            styles.Add(style);
        }
        return new TextStyles(styles, ((string?)root.Attribute("fallbacks") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries));
    }

    internal static TextStyles load()
    {
        try
        {
            var file = Path.Combine(AssetFolder.find().assets, "Fonts", "styles.xml");
            return read(XElement.Load(file, LoadOptions.SetLineInfo));
        }
        catch (Exception e) when (e is IOException or XmlException or InvalidDataException)
        {
            // A missing file, broken XML and a refused value all end here, and get then returns a
            // plain TextStyle for every name.
            Log.error("The text styles can't be read: " + e.Message);
            return new TextStyles([], []);
        }
    }

    /// <summary>
    /// Unknown attributes throw, so that a misspelt one is reported with its line. "base" passes
    /// unchanged because read has dealt with it. For wraps only the exact text "false" counts as
    /// no.
    /// </summary>
    private static TextStyle set(TextStyle style, XAttribute attribute)
    {
        var text = attribute.Value;
        return attribute.Name.LocalName switch
        {
            "base" => style,
            "name" => style with { name = text },
            "font" => style with { font = text },
            "boldFont" => style with { boldFont = text },
            "size" => style with { size = number(attribute, text) },
            "color" => style with { color = color(attribute) },
            "lowerColor" => style with { lowerColor = color(attribute) },
            "outline" => style with { outline = number(attribute, text) },
            "outlineColor" => style with { outlineColor = color(attribute) },
            "shadow" => style with { shadow = pair(attribute) },
            "shadowColor" => style with { shadowColor = color(attribute) },
            "letterSpacing" => style with { letterSpacing = number(attribute, text) },
            "lineSpacing" => style with { lineSpacing = number(attribute, text) },
            "wraps" => style with { wraps = text != "false" },
            _ => throw error(attribute, $"a text style has no {attribute.Name}"),
        };
    }

    /// <summary>
    /// The invariant culture makes "0.5" mean the same on every machine; "1,5" is refused.
    /// </summary>
    private static float number(XObject place, string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
            ? value
            : throw error(place, $"{text} is no number");

    private static Color color(XAttribute attribute) =>
        Color.tryParse(attribute.Value, out var value) ? value : throw error(attribute, $"{attribute.Value} is no colour");

    /// <summary>
    /// One space or one comma parts the numbers: "0.02 -0.03" is read, while "0.02, -0.03" splits
    /// into three parts and is refused.
    /// </summary>
    private static Vector2 pair(XAttribute attribute)
    {
        var parts = attribute.Value.Split(' ', ',');
        return parts.Length == 2
            ? new Vector2(number(attribute, parts[0]), number(attribute, parts[1]))
            : throw error(attribute, "two numbers are needed");
    }

    private static InvalidDataException error(XObject place, string problem) =>
        new($"line {((IXmlLineInfo)place).LineNumber} of the text styles: {problem}");
}
