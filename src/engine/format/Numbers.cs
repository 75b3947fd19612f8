/*
 * Parses floats independently of the machine's language, so 0.5 reads alike everywhere, and throws
 * a FormatException where text or count doesn't fit.
 */
using System.Globalization;

namespace Velmora.Engine;

/// <summary>Reads numbers as files write them: separated by blanks or commas.</summary>
internal static class Numbers
{
    internal static float read(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new FormatException($"\"{text}\" is no number");

    internal static float[] readAll(string text)
    {
        // Empty pieces are dropped: "1, 2" gives two numbers, and blank text gives an empty array,
        // not an error.
        var parts = text.Split([' ', ',', '\t', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries);
        return Array.ConvertAll(parts, read);
    }

    internal static float[] readAll(string text, int count)
    {
        var numbers = readAll(text);
        return numbers.Length == count ? numbers : throw new FormatException($"\"{text}\" should be {count} numbers");
    }
}
