using Microsoft.Data.Sqlite;

namespace Velmora.Server.Store;

/// <summary>The file in which the server keeps everything. It brings itself up to date with the steps under "schema".</summary>
public sealed class Database : IDisposable
{
    private const int READ_ONLY = 8;
    private const int CORRUPT = 11;
    private const int CANNOT_OPEN = 14;
    private const int NOT_A_DATABASE = 26;

    private readonly SqliteConnection _connection;
    private SqliteTransaction? _transaction;

    /// <param name="path">The file; null keeps everything in memory.</param>
    /// <param name="isThrownAway">Whether a loss of power may cost its last changes.</param>
    public Database(string? path, bool isThrownAway = false)
    {
        try
        {
            _connection = open(path, isThrownAway);
        }
        catch (SqliteException error) when (path != null && error.SqliteErrorCode is CORRUPT or NOT_A_DATABASE)
        {
            // Every game brings its own progress back at its next login.
            Log.error($"The server's store can't be read and starts anew; the old one is kept beside it: {error.Message}");
            var aside = $"{path}.{DateTimeOffset.UtcNow.ToUnixTimeSeconds()}.unreadable";
            File.Move(path!, aside, true);
            if (File.Exists(path + "-wal"))
                File.Move(path + "-wal", aside + "-wal", true);
            _connection = open(path, isThrownAway);
            wasDamaged = true;
        }
        catch (Exception error) when (error is UnauthorizedAccessException or SqliteException { SqliteErrorCode: READ_ONLY or CANNOT_OPEN })
        {
            throw new IOException($"{path} can't be written. It or its folder may be read-only.", error);
        }
    }

    /// <summary>Whether the file was found damaged, and has been begun anew.</summary>
    public bool wasDamaged { get; }

    /// <summary>Runs work that takes effect as a whole or, when it fails, not at all.</summary>
    public T transact<T>(Func<T> work)
    {
        using var transaction = _connection.BeginTransaction();
        _transaction = transaction;
        try
        {
            var result = work();
            transaction.Commit();
            return result;
        }
        finally
        {
            _transaction = null;
        }
    }

    /// <summary>Changes something; the values stand for @0, @1 and so on. Returns how many rows changed.</summary>
    public int run(string sql, params object?[] values)
    {
        using var command = create(sql, values);
        return command.ExecuteNonQuery();
    }

    /// <summary>The rows that a question finds.</summary>
    public List<Row> query(string sql, params object?[] values)
    {
        using var command = create(sql, values);
        using var reader = command.ExecuteReader();
        var rows = new List<Row>();
        while (reader.Read())
        {
            var row = new Dictionary<string, object?>();
            for (var i = 0; i < reader.FieldCount; i++)
                row[reader.GetName(i)] = reader.IsDBNull(i) ? null : reader.GetValue(i);
            rows.Add(new Row(row));
        }
        return rows;
    }

    /// <summary>The one row that a question finds, or null.</summary>
    public Row? find(string sql, params object?[] values) => query(sql, values).FirstOrDefault();

    public void Dispose() => _connection.Dispose();

    private static SqliteConnection open(string? path, bool isThrownAway)
    {
        if (path != null)
            keepToOwner(path);
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = path ?? ":memory:",
            Pooling = false,
        }.ToString());
        try
        {
            connection.Open();
            execute(connection,
                $"PRAGMA synchronous = {(isThrownAway ? "OFF" : "FULL")}; PRAGMA journal_mode = WAL; PRAGMA foreign_keys = ON;");
            demandSound(connection);
            upgrade(connection);
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    // It holds the ids that open the accounts. The journal takes the rights of the file.
    private static void keepToOwner(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        if (OperatingSystem.IsWindows())
            return;
        const UnixFileMode owner = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        if (File.Exists(path))
            File.SetUnixFileMode(path, File.GetUnixFileMode(path) & owner);
        else
            new FileStream(path,
                new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write, UnixCreateMode = owner }).Dispose();
    }

    // A file with damaged pages opens well, and fails only the commands that come upon them.
    private static void demandSound(SqliteConnection connection)
    {
        using var check = connection.CreateCommand();
        check.CommandText = "PRAGMA quick_check(1)";
        if (check.ExecuteScalar() is string verdict and not "ok")
            throw new SqliteException(verdict, CORRUPT);
    }

    private static void upgrade(SqliteConnection connection)
    {
        execute(connection, "CREATE TABLE IF NOT EXISTS schema_step (name TEXT PRIMARY KEY)");
        var assembly = typeof(Database).Assembly;
        foreach (var name in assembly.GetManifestResourceNames().Where(name => name.StartsWith("schema/")).Order())
        {
            using var transaction = connection.BeginTransaction();
            using var mark = connection.CreateCommand();
            mark.CommandText = "INSERT OR IGNORE INTO schema_step (name) VALUES (@name)";
            mark.Parameters.AddWithValue("@name", name);
            if (mark.ExecuteNonQuery() == 0)
                continue;
            using var reader = new StreamReader(assembly.GetManifestResourceStream(name)!);
            execute(connection, reader.ReadToEnd());
            transaction.Commit();
        }
    }

    private static void execute(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    private SqliteCommand create(string sql, object?[] values)
    {
        var command = _connection.CreateCommand();
        command.Transaction = _transaction;
        command.CommandText = sql;
        for (var i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue("@" + i, values[i] ?? DBNull.Value);
        return command;
    }
}
