using System.Globalization;
using System.Reflection;
using System.Text;

namespace Velmora.Game.Core.Files;

public static class FileUtils
{
    /// <summary>
    /// Writes records to a table, one a line, with the names of their public fields above. A file that is appended to
    /// gets the names only once. Values are written as they are, so none should hold the separator.
    /// </summary>
    public static void writeCSV<T>(IReadOnlyList<T> dataToWrite, string fileName, char separator, bool append)
    {
        var hasNames = append && File.Exists(fileName);
        var fields = typeof(T).GetFields(BindingFlags.Instance | BindingFlags.Public);
        using var writer = new StreamWriter(fileName, append, new UTF8Encoding(false)) { NewLine = "\n" };
        if (!hasNames)
            writer.WriteLine(string.Join(separator, fields.Select(static field => field.Name)));
        foreach (var record in dataToWrite)
            writer.WriteLine(string.Join(separator, fields.Select(field => textOf(field.GetValue(record)))));
    }

    private static string? textOf(object? value) => value switch
    {
        null => throw new ArgumentException("A record without a value can't be written to a table."),
        int or float => string.Format(CultureInfo.InvariantCulture, "{0:0.#####}", value),
        _ => value.ToString(),
    };
}
