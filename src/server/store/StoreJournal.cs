using System.Buffers.Binary;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;

namespace Velmora.Server.Store;

/// <summary>
/// The journal beside the store's file. When a server was killed, what came last stands only there, and it fits no other file: it would ruin
/// a copy that has been put in the place of that one. So each start of a host leaves a mark in the file, and notes it beside the journal.
/// </summary>
internal sealed class StoreJournal(string path)
{
    /// <summary>Where the file keeps the two numbers that are its mark.</summary>
    private const int SCHEMA_AT = 40, MARK_AT = 60;

    private readonly string _file = path + "-wal", _owner = path + "-owner";

    /// <summary>Puts a journal aside that was written for another file. To be called before the store is open.</summary>
    public void leaveForeign()
    {
        if (hasContent(path) && hasContent(_file) && hasContent(_owner) && File.ReadAllText(_owner) != readMark())
            putAside("the journal beside it was another one's");
    }

    /// <summary>Leaves it open whose it is, as nothing may speak against it whenever the power fails. To be called before the file changes.</summary>
    public void disown()
    {
        if (!hasContent(_owner))
            return;
        using var owner = File.Create(_owner);
        owner.Flush(true);
    }

    /// <summary>Where it is kept; null where there is none.</summary>
    public string? putAside(string why)
    {
        if (!hasContent(_file))
            return null;
        var aside = $"{path}.{DateTimeOffset.UtcNow.ToUnixTimeSeconds()}.foreign-wal";
        File.Move(_file, aside, true);
        Log.warning($"The server's store is taken as it lies there: {why}, and is kept as {aside}");
        return aside;
    }

    /// <summary>Makes the present journal that of the present file.</summary>
    public void own(SqliteConnection connection)
    {
        disown();
        read(connection, $"PRAGMA user_version = {RandomNumberGenerator.GetInt32(int.MaxValue)}");
        // While somebody else reads the store, the mark comes into the file only later, and nothing can be said of it.
        if (read(connection, "PRAGMA wal_checkpoint(PASSIVE)") is not [0, var written, var kept] || written != kept)
            return;
        AtomicFile.write(_owner, describe(read(connection, "PRAGMA schema_version")[0], read(connection, "PRAGMA user_version")[0]));
    }

    private static bool hasContent(string file) => new FileInfo(file) is { Exists: true, Length: > 0 };

    /// <summary>A copy that the store has made of itself has the same mark, but counts the changes of its schema anew.</summary>
    private static string describe(int schema, int mark) => $"{schema} {mark}";

    private string readMark()
    {
        var head = new byte[MARK_AT + sizeof(int)];
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        file.ReadAtLeast(head, head.Length, throwOnEndOfStream: false);
        return describe(BinaryPrimitives.ReadInt32BigEndian(head.AsSpan(SCHEMA_AT)), BinaryPrimitives.ReadInt32BigEndian(head.AsSpan(MARK_AT)));
    }

    private static int[] read(SqliteConnection connection, string pragma)
    {
        using var command = connection.CreateCommand();
        command.CommandText = pragma;
        using var row = command.ExecuteReader();
        return row.Read() ? [.. Enumerable.Range(0, row.FieldCount).Select(row.GetInt32)] : [];
    }
}
