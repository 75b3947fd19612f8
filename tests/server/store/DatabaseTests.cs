/*
 * Holds the store to its promises on a SQLite file in a folder of its own: shared writes,
 * failures, values, and what the next server finds after a kill. The tests of shared writes queue
 * their work through meanwhile, insert through win and compare the results of the tasks with the
 * rows that stored reads and the names in _told. The tests about kills copy the file with its -wal
 * and -owner neighbours while the database is still open, and start a new Database on the copies.
 * Dispose has to close the store before it deletes the folder.
 */
using Microsoft.Data.Sqlite;
using Velmora.Server.Store;
using Xunit;

namespace Velmora.Tests.Server.Store;

public sealed class DatabaseTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("velmora").FullName;
    private readonly Database _database;
    /// <summary>
    /// Filled by the whenStored callbacks of win, in the order in which they run. A name that is
    /// missing here was never announced.
    /// </summary>
    private readonly List<string> _told = [];

    public DatabaseTests()
    {
        _database = new Database(path);
        _database.run("CREATE TABLE parent (id INTEGER PRIMARY KEY)");
        // SQLite checks a deferred reference at the commit, not at the insert. So a duplicate name
        // fails within its own work, while a parent that doesn't exist fails the whole write at
        // its end.
        _database.run("CREATE TABLE win (name TEXT UNIQUE, parent INTEGER REFERENCES parent DEFERRABLE INITIALLY DEFERRED)");
    }

    private string path => Path.Combine(_folder, "server.db");

    public void Dispose()
    {
        _database.Dispose();
        Directory.Delete(_folder, true);
    }

    [Fact]
    public async Task whatArrivesTogetherSharesOneWriteAndWhatFailsFailsAlone()
    {
        var together = 0;
        // ToArray starts the four works while meanwhile still keeps the store busy. A lazy Select
        // would start them only when somebody reads them, after that write is over.
        var works = meanwhile(() => new[] { "a", "b", "a", "c" }.Select(name => _database.transactTogether(() =>
        {
            win(name);
            // What is to be told waits for the end of the write.
            if (_told.Count == 0)
                together++;
            return name;
        })).ToArray());
        // The empty continuation swallows the failure of the one task, so that each can be looked
        // at by itself below.
        await Task.WhenAll(works).ContinueWith(static _ => { });

        Assert.Equal(["a", "b", "failed", "c"], works.Select(static work => work.IsFaulted ? "failed" : work.Result));
        Assert.IsType<SqliteException>(works[2].Exception!.InnerException);
        // The second "a" breaks the UNIQUE name before it reaches the counter, so 3 of the 4 works
        // count. It had registered its callback by then, and that has to be dropped along with it:
        // "a" is told once.
        Assert.Equal((3, "a b c", "a b c"), (together, stored(), string.Join(' ', _told)));
        // No loss of power takes a write back of which somebody has been told: for that, the store waits for the disk each time.
        Assert.Equal(2, _database.find("PRAGMA synchronous")!.number("synchronous"));
        // Another one sees the same: it has reached the file.
        using var other = new Database(path);
        Assert.Equal(3, other.query("SELECT * FROM win").Count);
    }

    [Fact]
    public async Task ofWorkThatFailsNothingRemains()
    {
        var works = meanwhile(() => new[] { "a", "half", "b" }.Select(name => _database.transactTogether(() =>
        {
            win(name);
            // Here the insert succeeds and the exception comes after it. The row "half" has to be
            // taken back without those of "a" and "b", which arrived with it.
            return name == "half" ? throw new IOException() : name;
        })).ToArray());
        await Assert.ThrowsAsync<IOException>(() => works[1]);
        Assert.Equal(("a", "b", "a b"), (await works[0], await works[2], stored()));
    }

    [Fact]
    public async Task aWriteThatFailsFailsEverybodyInItAndNobodyAfterwards()
    {
        // No parent 7 exists, but that shows only at the commit, when both works have run. So "a"
        // fails too, though its own row is in order.
        var works = meanwhile(() => new[] { "a", "b" }
            .Select(name => _database.transactTogether(() => win(name, name == "b" ? 7 : null))).ToArray());
        foreach (var work in works)
            await Assert.ThrowsAsync<SqliteException>(() => work);
        Assert.Equal(("", 0), (stored(), _told.Count));

        // Were the row of the failed write still there, the UNIQUE name would refuse this "a". The
        // next lines do the same with transact, which throws to its caller where transactTogether
        // fails a task.
        Assert.Equal("a", await _database.transactTogether(() => win("a")));
        Assert.Throws<SqliteException>(() => _database.transact(() => win("b", 7)));
        Assert.Equal("b", _database.transact(() => win("b")));
        Assert.Equal(("a b", "a b"), (stored(), string.Join(' ', _told)));
    }

    [Fact]
    public async Task onAFullDiskWhoeverIsToldOfAWinHasItAndThereIsRoomAgainLater()
    {
        // The limit is the number of pages that the file has now, so 100,000 letters find no room,
        // while a short name may still fit.
        _database.run($"PRAGMA max_page_count = {_database.find("PRAGMA page_count")!.number("page_count")}");
        var works = meanwhile(() => new[] { "a", new string('b', 100_000), "c" }
            .Select(name => _database.transactTogether(() => win(name))).ToArray());
        await Assert.ThrowsAsync<SqliteException>(() => works[1]);
        await Task.WhenAll(works).ContinueWith(static _ => { });
        // Whether "a" and "c" get through is left open. What counts is that the tasks that
        // succeeded, the rows and the names told are the same ones.
        var told = string.Join(' ', works.Where(static work => work.IsCompletedSuccessfully).Select(static work => work.Result));
        Assert.Equal((told, told), (stored(), string.Join(' ', _told)));

        _database.run("PRAGMA max_page_count = 1000000");
        Assert.Equal("d", await _database.transactTogether(() => win("d")));
        Assert.EndsWith("d", stored());
    }

    [Fact]
    public void eachValueComesBackAsItWent()
    {
        object?[] values = [null, "", "Чай 🫖", new string('ж', 300), 7, -1L << 40, true, 0.25f, 1e-300];
        // Each value is bound under its index, and typeof shows what SQLite makes of it: true
        // becomes an integer, 0.25f a real, and the empty string stays text instead of turning
        // into null.
        var row = _database.find($"SELECT {string.Join(", ", values.Select(static (_, i) => $"@{i} AS v{i}, typeof(@{i}) AS t{i}"))}", values)!;
        Assert.Equal("null text text text integer integer integer real real", string.Join(' ', values.Select((_, i) => row.text($"t{i}"))));
        Assert.Equal(("", values[2], values[3], 7, true),
            (row.text("v1"), row.text("v2"), row.text("v3"), row.number("v4"), row.flag("v6")));
        // The same statement again keeps nothing of its former values.
        Assert.Equal("text null", string.Join(' ', new[] { "a", null }.Select(value => _database.find("SELECT typeof(@0) AS t", value)!.text("t"))));
        // What a slip in a statement leaves out isn't taken for nothing.
        Assert.Throws<ArgumentException>(() => _database.run("INSERT INTO win VALUES (@0, @1)", "a"));
        Assert.Throws<ArgumentException>(() => _database.run("DELETE FROM win; DELETE FROM parent"));
    }

    [Fact]
    public async Task whoComesAfterTheEndIsTold()
    {
        _database.Dispose();
        // The wait ends after 20 seconds at the latest, so a task that never completes can't hold
        // up the run.
        await Assert.ThrowsAnyAsync<Exception>(() => _database.transactTogether(() => win("a")).WaitAsync(TimeSpan.FromSeconds(20)));
    }

    /// <summary>Of a server that was killed, what came last stands only in the journal beside its file. Somebody then puts a copy there.</summary>
    [Theory]
    [InlineData("the file itself", "early late last")]
    [InlineData("a copy by the store, of that day", "early late")]
    [InlineData("a copy by the store", "early")]
    [InlineData("a copy over those of many days", "early late")]
    [InlineData("a copy after an end", "early")]
    [InlineData("another server's", "")]
    [InlineData("a copy by the store, where no mark was left", "early")]
    public void aCopyThatIsPutBesideALeftoverJournalIsTakenAsItIs(string put, string expected)
    {
        // The cases lay different files beside the same journal. Only "the file itself" belongs to
        // that journal, so only there does "last" come back.
        var copies = Directory.CreateDirectory(Path.Combine(_folder, "copies")).FullName;
        using (var other = new Database(Path.Combine(copies, "another server's")))
            other.run("CREATE TABLE win (name TEXT)");
        win("early");
        _database.run("VACUUM INTO @0", Path.Combine(copies, "a copy by the store"));
        _database.Dispose();
        File.Copy(path, Path.Combine(copies, "a copy after an end"));
        // This one is still open when its files are copied below. No closing has tidied the
        // journal up by then, which is how a kill leaves it.
        using var killed = new Database(path);
        killed.markJournal();
        killed.run("INSERT INTO win VALUES ('late', NULL)");
        killed.run("VACUUM INTO @0", Path.Combine(copies, "a copy by the store, of that day"));
        backUp(path, Path.Combine(copies, "a copy over those of many days"), 500);
        killed.run("WITH RECURSIVE number(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM number WHERE i < 9000) INSERT INTO parent SELECT i FROM number");
        // The checkpoint brings "late" and the 9000 parents into the file and empties the journal.
        // What is written next, "last", stands only in the journal, and the file copied after it
        // lacks that row.
        killed.query("PRAGMA wal_checkpoint(TRUNCATE)");
        killed.run("INSERT INTO win VALUES ('last', NULL)");
        File.Copy(path, Path.Combine(copies, "the file itself"));

        var restored = Path.Combine(copies, "server.db");
        // The case without a mark uses the same copy as "a copy by the store", so its name is cut
        // at ", where". It differs only in the -owner file that isn't copied.
        File.Copy(Path.Combine(copies, put.Split(", where")[0]), restored);
        File.Copy(path + "-wal", restored + "-wal");
        if (!put.Contains("no mark"))
            File.Copy(path + "-owner", restored + "-owner");
        File.WriteAllText(restored + "-shm", "index");
        var journal = File.ReadAllBytes(restored + "-wal");
        // Both handles stay on the files that lie here now, even if others later take their names.
        // Their lengths are compared at the end.
        using var opened = new FileStream(restored + "-wal", FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        using var index = new FileStream(restored + "-shm", FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        // The second start has to find what the first one left and put nothing more aside: after
        // both there is one foreign journal, byte for byte the one copied here.
        for (var start = 0; start < 2; start++)
        {
            using var next = new Database(restored);
            Assert.Equal((false, expected), (next.wasDamaged, stored(next)));
        }
        var aside = Directory.GetFiles(copies, "*.foreign-wal");
        Assert.Equal(expected.Contains("last") ? [] : [journal], aside.Select(File.ReadAllBytes));
        // A tool that was left open has nothing to write into the copy when it is closed, and the server goes by an index of its own.
        if (aside.Length > 0 && !put.Contains("no mark") && !OperatingSystem.IsWindows())
            Assert.Equal((0, "index".Length), (opened.Length, index.Length));
    }

    /// <summary>Whoever tidies the running store up, or looks after it, leaves it the same store, whenever the server is killed then.</summary>
    [Theory]
    [InlineData("VACUUM")]
    [InlineData("ANALYZE")]
    [InlineData("PRAGMA optimize = 0x10002")]
    [InlineData("CREATE INDEX by_parent ON win (parent)")]
    [InlineData("CREATE TABLE note (text)")]
    public void whateverAToolDoesToTheRunningStoreAKillLosesNothing(string command)
    {
        _database.run("WITH RECURSIVE number(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM number WHERE i < 9000) INSERT INTO parent SELECT i FROM number");
        _database.markJournal();
        win("early");
        var copies = Directory.CreateDirectory(Path.Combine(_folder, "copies")).FullName;
        var (backup, vacuumed) = (Path.Combine(copies, "backup"), Path.Combine(copies, "vacuumed"));
        backUp(path, backup);
        _database.run("VACUUM INTO @0", vacuumed);
        using var tool = open(path);
        win("late");
        // The file before the tool's command and the checkpoint. It supplies the pages that
        // haven't been written yet in the half-written files below.
        var before = File.ReadAllBytes(path);

        execute(tool, command);
        isKept("early late", File.ReadAllBytes(path));
        win("next");
        isKept("early late next", File.ReadAllBytes(path));
        _database.query("PRAGMA wal_checkpoint(PASSIVE)");
        // A half-written file has its first bytes from here and the rest from before. With a
        // length of 102,400, half is 51,200, rounded down to 49,152 or 12 whole pages. Math.Min
        // covers a file that has grown beyond the former one.
        var after = File.ReadAllBytes(path);
        // The pages of the journal come into the file one after the other.
        foreach (var written in new[] { 4096, 8192, after.Length / 2 / 4096 * 4096, after.Length })
            isKept("early late next", [.. after.AsSpan(0, written), .. before.AsSpan(Math.Min(written, before.Length))]);
        win("last");
        isKept("early late next last", File.ReadAllBytes(path));
        // The index or table of the first round still exists, and a second one of that name would
        // be refused, so the repetition uses another name.
        execute(tool, command.Replace("by_parent", "again").Replace("note", "again"));
        _database.query("PRAGMA wal_checkpoint(TRUNCATE)");
        win("end");
        isKept("early late next last end", File.ReadAllBytes(path));

        // Both copies were made after "early" and before "late". Beside this journal they count as
        // a different store, so it is put aside once and none of its rows appear.
        foreach (var copy in new[] { backup, vacuumed })
            Assert.Equal(("early", 1), startAnew(File.ReadAllBytes(copy)));

        void isKept(string expected, byte[] file) => Assert.Equal((expected, 0), startAnew(file));
    }

    /// <summary>Lets work arrive while the store is busy.</summary>
    private T meanwhile<T>(Func<T> arrive) => _database.transact(arrive);

    /// <summary>
    /// The callback is registered before the insert, so an insert that fails leaves one behind, and
    /// the tests can see whether the store drops it.
    /// </summary>
    private string win(string name, int? parent = null)
    {
        _database.whenStored(() => _told.Add(name));
        _database.run("INSERT INTO win VALUES (@0, @1)", name, parent);
        return name;
    }

    /// <summary>What the next server finds where this one is killed now and the file then is that one, and how many journals it has put aside.</summary>
    private (string stored, int aside) startAnew(byte[] file)
    {
        var folder = Directory.CreateDirectory(Path.Combine(_folder, "next"));
        var next = Path.Combine(folder.FullName, "server.db");
        File.WriteAllBytes(next, file);
        File.Copy(path + "-wal", next + "-wal");
        File.Copy(path + "-owner", next + "-owner");
        // The first start has to cope with the leftover journal and is checked for damage. The
        // second shows that the rows outlast its closing.
        using (var database = new Database(next))
            Assert.Equal((false, "ok"), (database.wasDamaged, database.find("PRAGMA integrity_check")!.text("integrity_check")));
        using (var database = new Database(next))
        {
            var found = (stored(database), folder.GetFiles("*.foreign-wal").Length);
            // Closed by hand, as the using would close it only after the folder is to be deleted.
            database.Dispose();
            folder.Delete(true);
            return found;
        }
    }

    /// <summary>Does what the ".backup" of a tool does, over a copy that it has made so often before.</summary>
    private static void backUp(string store, string copy, int times = 0)
    {
        using var source = open(store);
        using var target = open(copy);
        // Sets the schema counter in the target's header before the backup goes over it: 500 for
        // the copy over those of many days, 0 otherwise.
        execute(target, $"PRAGMA schema_version = {times}");
        source.BackupDatabase(target);
    }

    private string stored() => stored(_database);

    private static string stored(Database database) =>
        string.Join(' ', database.query("SELECT name FROM win ORDER BY rowid").Select(static row => row.text("name")));

    private static SqliteConnection open(string store)
    {
        // Without pooling, disposing of the connection closes the file. A pooled one would keep it
        // open after the using has ended.
        var connection = new SqliteConnection($"Data Source={store};Pooling=False");
        connection.Open();
        return connection;
    }

    private static void execute(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}
