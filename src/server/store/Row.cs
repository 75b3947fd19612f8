using System.Globalization;

namespace Velmora.Server.Store;

/// <summary>One row of an answer, by column name.</summary>
public sealed class Row(IReadOnlyDictionary<string, object?> values)
{
    public string? text(string column) => values[column] as string;

    public int number(string column) => Convert.ToInt32(values[column] ?? 0L, CultureInfo.InvariantCulture);

    public bool flag(string column) => number(column) != 0;

    public bool has(string column) => values[column] != null;
}
