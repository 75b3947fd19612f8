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
    /// <summary>Where the file keeps how it is written, and the two numbers that are its mark.</summary>
    private const int FORMAT_AT = 18, SCHEMA_AT = 40, MARK_AT = 60;

    /// <summary>The format of a file that has a journal.</summary>
    private const byte WITH_JOURNAL = 2;

    /// <summary>How often the schema may change after the mark was left. Tools do that to the running store, also where they only tidy it up.</summary>
    private const uint MOST_CHANGES = 1 << 16;

    private readonly string _file = path + "-wal", _owner = path + "-owner";

    /// <summary>Puts a journal aside that was written for another file. To be called before the store is open.</summary>
    public void leaveForeign()
    {
        if (hasContent(path) && hasContent(_file) && hasContent(_owner) && !isOwn()
            && putAside("the journal beside it was another one's") is { } aside)
            takeFromTools(aside);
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
        var mark = RandomNumberGenerator.GetInt32(int.MaxValue);
        // Changes of the schema are counted on from there, where no copy gets by its own count.
        read(connection, $"PRAGMA schema_version = {mark}");
        read(connection, $"PRAGMA user_version = {mark}");
        // While somebody else reads the store, the mark comes into the file only later, and nothing can be said of it.
        if (read(connection, "PRAGMA wal_checkpoint(PASSIVE)") is not [0, var written, var kept] || written != kept)
            return;
        AtomicFile.write(_owner, $"{mark} {mark}");
    }

    private static bool hasContent(string file) => new FileInfo(file) is { Exists: true, Length: > 0 };

    /// <summary>
    /// A copy that the store has made of itself has the same mark, but counts the changes of its schema anew, or goes on with them in a file
    /// without a journal.
    /// </summary>
    private bool isOwn()
    {
        var head = new byte[MARK_AT + sizeof(int)];
        using (var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete))
            file.ReadAtLeast(head, head.Length, throwOnEndOfStream: false);
        return head[FORMAT_AT] == WITH_JOURNAL
            && File.ReadAllText(_owner).Split(' ') is [var schema, var mark]
            && mark == $"{readNumber(MARK_AT)}"
            && (uint)(readNumber(SCHEMA_AT) - int.Parse(schema)) < MOST_CHANGES;

        int readNumber(int at) => BinaryPrimitives.ReadInt32BigEndian(head.AsSpan(at));
    }

    /// <summary>
    /// A tool that is still open would write the journal into the copy when it is closed. So it is left an empty one, and shares no index of it.
    /// Where that can't be done, the server starts all the same.
    /// </summary>
    private void takeFromTools(string journal)
    {
        // There, nobody can put a copy in the place of a file that a tool has open.
        if (OperatingSystem.IsWindows())
            return;
        try
        {
            using var opened = new FileStream(journal, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
            AtomicFile.write(journal, File.ReadAllBytes(journal), ownerOnly: true);
            opened.SetLength(0);
            File.Delete(path + "-shm");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.warning($"A tool that still has the server's store open may write into it: {error.Message}");
        }
    }

    private static int[] read(SqliteConnection connection, string pragma)
    {
        using var command = connection.CreateCommand();
        command.CommandText = pragma;
        using var row = command.ExecuteReader();
        return row.Read() ? [.. Enumerable.Range(0, row.FieldCount).Select(row.GetInt32)] : [];
    }
}
