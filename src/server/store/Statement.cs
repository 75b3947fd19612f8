using System.Globalization;
using System.Text;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Velmora.Server.Store;

/// <summary>
/// One statement, ready to run again with other values. Everybody waits while somebody's runs, so it speaks to the store directly.
/// </summary>
internal sealed class Statement : IDisposable
{
    private const int LONGEST_ON_STACK = 256;

    private readonly sqlite3 _store;
    private readonly sqlite3_stmt _statement;
    private readonly string[] _columns;

    /// <summary>Where each value goes; 0 for one that the statement doesn't use.</summary>
    private readonly int[] _places;

    /// <param name="connection">An open one.</param>
    /// <param name="sql">A single statement.</param>
    /// <param name="values">How many it gets; they stand for @0, @1 and so on.</param>
    public Statement(SqliteConnection connection, string sql, int values)
    {
        _store = connection.Handle ?? throw new ObjectDisposedException(nameof(Database));
        check(raw.sqlite3_prepare_v2(_store, sql, out _statement, out var rest));
        _places = [.. Enumerable.Range(0, values).Select(value => raw.sqlite3_bind_parameter_index(_statement, $"@{value}"))];
        if (!string.IsNullOrWhiteSpace(rest) || _places.Count(static place => place > 0) != raw.sqlite3_bind_parameter_count(_statement))
            throw new ArgumentException($"It must be a single statement that gets all its values: {sql}");
        _columns = [.. Enumerable.Range(0, raw.sqlite3_column_count(_statement))
            .Select(column => raw.sqlite3_column_name(_statement, column).utf8_to_string())];
    }

    /// <returns>How many rows have changed.</returns>
    public int run(object?[] values)
    {
        query(values);
        return raw.sqlite3_changes(_store);
    }

    public List<Row> query(object?[] values)
    {
        var rows = new List<Row>();
        try
        {
            for (var i = 0; i < _places.Length; i++)
                if (_places[i] > 0)
                    check(bind(_places[i], values[i]));
            while (step() == raw.SQLITE_ROW)
                rows.Add(new Row(_columns, readRow()));
        }
        finally
        {
            raw.sqlite3_reset(_statement);
        }
        return rows;
    }

    public void Dispose() => _statement.Dispose();

    private int step()
    {
        var result = raw.sqlite3_step(_statement);
        check(result);
        return result;
    }

    private void check(int result) => SqliteException.ThrowExceptionForRC(result, _store);

    private int bind(int place, object? value) => value switch
    {
        null => raw.sqlite3_bind_null(_statement, place),
        string text => bind(place, text),
        float or double => raw.sqlite3_bind_double(_statement, place, Convert.ToDouble(value, CultureInfo.InvariantCulture)),
        _ => raw.sqlite3_bind_int64(_statement, place, Convert.ToInt64(value, CultureInfo.InvariantCulture)),
    };

    private int bind(int place, string text)
    {
        if (text.Length > LONGEST_ON_STACK)
            return raw.sqlite3_bind_text(_statement, place, Encoding.UTF8.GetBytes(text));
        Span<byte> bytes = stackalloc byte[3 * LONGEST_ON_STACK];
        return raw.sqlite3_bind_text(_statement, place, bytes[..Encoding.UTF8.GetBytes(text, bytes)]);
    }

    private object?[] readRow()
    {
        var row = new object?[_columns.Length];
        for (var i = 0; i < row.Length; i++)
            row[i] = raw.sqlite3_column_type(_statement, i) switch
            {
                raw.SQLITE_INTEGER => raw.sqlite3_column_int64(_statement, i),
                raw.SQLITE_FLOAT => raw.sqlite3_column_double(_statement, i),
                raw.SQLITE_TEXT => raw.sqlite3_column_text(_statement, i).utf8_to_string(),
                _ => null,
            };
        return row;
    }
}
