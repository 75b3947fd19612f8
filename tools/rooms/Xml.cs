using System.Globalization;
using System.Numerics;
using System.Xml.Linq;

namespace Velmora.Rooms;

/// <summary>Writes objects and values as templates have them.</summary>
internal static class Xml
{
    public static string text(float value) => value.ToString("0.####", CultureInfo.InvariantCulture);

    public static string text(Vector2 value) => $"{text(value.X)} {text(value.Y)}";

    /// <summary>An attribute; none for a value that is null.</summary>
    public static XAttribute? with(string name, object? value) => value switch
    {
        null => null,
        Vector2 point => new XAttribute(name, text(point)),
        _ => new XAttribute(name, value),
    };

    public static XElement named(string name, params object?[] content) => new("object", with("name", name), content);
}
