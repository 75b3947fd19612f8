using System.Globalization;

namespace Velmora.Server.Store;

/// <summary>One row of an answer, by column name.</summary>
public sealed class Row(string[] columns, object?[] values)
{
    public string? text(string column) => find(column) as string;

    public int number(string column) => Convert.ToInt32(find(column) ?? 0L, CultureInfo.InvariantCulture);

    public bool flag(string column) => number(column) != 0;

    public bool has(string column) => find(column) != null;

    // They are few, so that looking through them is the fastest.
    private object? find(string column) => values[Array.LastIndexOf(columns, column)];
}
