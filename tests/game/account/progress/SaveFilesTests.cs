/*
 * Exercises how the player's progress is kept in an enciphered file, and how the keys for such
 * files are made, stored and overridden. Each test works in a temporary folder that also serves as
 * the world's data folder, and what the world logs is collected in a list. Managers made by
 * create() share one file name and key, so a second one reads what the first one wrote. The key
 * tests call InstallationKeys on the same folder and compare what successive loads return.
 */
using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Json;
using Velmora.Game.Core.Tasks;
using Velmora.Game.Startup;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Game.Account.Progress;

public sealed class SaveFilesTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so no case sees the files of another.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("velmora").FullName;
    private readonly World _world;
    private readonly List<string> _log = [];
    /// <summary>
    /// Fixed key and vector have 32 and 16 characters, the same lengths InstallationKeys gives to
    /// the ones it makes.
    /// </summary>
    private readonly AESFileEncryption _encryption = new(new string('k', 32), new string('v', 16));

    public SaveFilesTests()
    {
        _world = new World(new WorldOptions { dataFolder = _folder });
        _world.log.handler = new LineRecorder(_log);
    }

    /// <summary>
    /// The world is closed before its data folder is deleted, so nothing of it is still working
    /// there.
    /// </summary>
    public void Dispose()
    {
        _world.Dispose();
        Directory.Delete(_folder, true);
    }

    [Fact]
    public void progressIsEncipheredAndReadBack()
    {
        var owner = create();
        owner.save();
        // Saving before a player was set must not count as having local data.
        Assert.False(owner.localDataExist);
        owner.setPlayerData(new PlayerData { name = "Zoë Ж", currentLevel = 6 });
        owner.save();

        Assert.DoesNotContain("currentLevel", File.ReadAllText(Path.Combine(_folder, "Player.enc")));
        var again = create();
        // The handler is attached before load(), so an event raised while reading would fail the
        // test.
        again.onSetPlayerData += _ => Assert.Fail("Loading tells nobody.");
        again.load();
        Assert.Equal(("Zoë Ж", 6), (again.player.name, again.player.currentLevel));
    }

    [Theory]
    [InlineData(new byte[0], "cipherText")]
    [InlineData(new byte[] { 1, 2, 3 }, "")]
    public void anUnreadableFileIsKeptAsideAndTheRecordInMemoryStays(byte[] content, string reason)
    {
        File.WriteAllBytes(Path.Combine(_folder, "Player.enc"), content);
        // The bad file is already in place, but only load() reads it: the record set here is what
        // must survive, with its level 4.
        var owner = create();
        owner.setPlayerData(new PlayerData { currentLevel = 4 });
        var errors = 0;
        owner.onPlayerDataParsingError += _ => errors++;

        owner.load();

        Assert.Equal((4, 1, false), (owner.player.currentLevel, errors, owner.localDataExist));
        Assert.Contains(reason, Assert.Single(_log));
        // Single() demands exactly one file set aside, under the old name plus a suffix, with its
        // bytes unchanged for a later look.
        Assert.Equal(content, File.ReadAllBytes(Directory.GetFiles(_folder, "Player.enc.*").Single()));
    }

    [Fact]
    public void noFlippedBitReadsAsAnotherProgress()
    {
        var owner = create();
        owner.setPlayerData(new PlayerData { name = new string('n', 200), currentLevel = 15 });
        // Kept as text, so that a change to any written field shows, not just one to the level.
        var json = JsonMapper.write(owner.player);
        owner.save();
        var path = Path.Combine(_folder, "Player.enc");
        var sound = File.ReadAllBytes(path);

        // The long name gives the damage room where it doesn't break the JSON.
        for (var bit = 0; bit < 400 * 8; bit += 7)
        {
            // Damage starts from the sound bytes each time, so exactly one bit is wrong per round.
            var damaged = (byte[])sound.Clone();
            // The step of 7 moves through the bit positions as it moves through the bytes: bit 7
            // is the top bit of byte 0, bit 14 is bit 6 of byte 1. The last one, 3199, lies in
            // byte 399, so the saved file must have at least 400 bytes.
            damaged[bit / 8] ^= (byte)(1 << bit % 8);
            File.WriteAllBytes(path, damaged);
            // The owner still holds the right record, so a refused load passes here; a load that
            // accepted altered content would replace it and fail.
            owner.load();
            Assert.Equal(json, JsonMapper.write(owner.player));
        }

        // Proves that load() does replace the record when the content is good; a load that refused
        // everything would pass the loop above. The text is enciphered directly here, not by
        // save(), and must still be readable.
        File.WriteAllBytes(path, _encryption.encrypt("""{"currentLevel":7}"""));
        owner.load();
        Assert.Equal(7, owner.player.currentLevel);
    }

    [Fact]
    public void aWrongKeyInTheSettingsLeavesTheStoredOneAlone()
    {
        var made = InstallationKeys.load(_folder);
        Assert.Contains("velmora.json",
            Assert.Throws<InvalidOperationException>(
                () => InstallationKeys.load(_folder, new InstallationKeys { saveKey = "short" })).Message);
        // The failed load must neither have replaced nor damaged the stored key.
        Assert.Equal(made.saveKey, InstallationKeys.load(_folder).saveKey);
    }

    [Fact]
    public void theNewestOfSeveralWritesStays()
    {
        var session = new SceneObject("Session").add<Runner>();
        // This manager is handed a dispatcher that runs on a scene object, so its work needs the
        // world's frames; the other one has no dispatcher.
        var background = new AsyncPlayerPersistenceManager("Copy.enc", _encryption, null, new TaskQueueDispatcher(session));
        var owner = create();
        foreach (var manager in new PlayerPersistenceManager[] { background, owner })
        {
            manager.setPlayerData(new PlayerData());
            for (var level = 1; level <= 20; level++)
            {
                manager.player.currentLevel = level;
                manager.saveSoon();
            }
            // Level 21 is set after the last saveSoon() and written by save(). If an older pending
            // write landed later, a level of 20 or less would be read back.
            manager.player.currentLevel++;
            manager.save();
        }
        // Enough frames for postponed writes to come due, so that a late one has its chance to
        // overwrite the newest.
        for (var i = 0; i < 60; i++)
            _world.frame();

        Assert.Empty(_log);
        // A fresh manager has no record of its own, so its level can only come from the file.
        var copy = new PlayerPersistenceManager("Copy.enc", _encryption, null);
        copy.load();
        owner.load();
        Assert.Equal((21, 21), (copy.player.currentLevel, owner.player.currentLevel));
    }

    [Fact]
    public void keysAreMadeOnceAndSettingsWin()
    {
        var made = InstallationKeys.load(_folder);
        Assert.Equal((32, 16, 24), (made.saveKey.Length, made.saveVector.Length, made.signSalt.Length));
        // On Unix the key file may be read and written by its owner only; Windows has no such mode
        // to ask for.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(_folder, "keys.json")));

        // Only the salt is given from outside, so the save key must still be the stored one:
        // settings win field by field.
        var again = InstallationKeys.load(_folder, new InstallationKeys { signSalt = "from outside" });
        Assert.Equal((made.saveKey, "from outside"), (again.saveKey, again.signSalt));
    }

    /// <summary>
    /// The rows are an empty file, JSON cut off in the middle, and sound JSON whose key is too
    /// short. In all three the old text is moved to another name and new keys are stored, which the
    /// second load confirms by returning the same key.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\"saveKey\":\"abc")]
    [InlineData("{\"saveKey\":\"abc\"}")]
    public void unreadableKeysDoNotKeepTheGameFromStarting(string text)
    {
        File.WriteAllText(Path.Combine(_folder, "keys.json"), text);

        var made = InstallationKeys.load(_folder);

        Assert.Equal(32, made.saveKey.Length);
        Assert.Equal(made.saveKey, InstallationKeys.load(_folder).saveKey);
        Assert.Equal(text, File.ReadAllText(Path.Combine(_folder, "keys.json.unreadable")));
    }

    /// <summary>
    /// Hands out a manager without a player; calling it again stands for a restart on the same
    /// file.
    /// </summary>
    private PlayerPersistenceManager create() => new("Player.enc", _encryption, null);

    /// <summary>
    /// Has no behaviour: the dispatcher only needs a component in the scene to run on.
    /// </summary>
    private sealed class Runner : Component;
}
