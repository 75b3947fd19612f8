using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Content.Configs;
using Velmora.Game.Match3.Model;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Game.Account.Levels;

public sealed class LevelFilesTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("velmora").FullName;
    private readonly World _world = new();
    private readonly List<string> _log = [];
    private readonly LevelPersistenceManager _files;

    public LevelFilesTests()
    {
        _world.log.handler = new LineRecorder(_log);
        _files = new LevelPersistenceManager(_folder);
    }

    public void Dispose()
    {
        _world.Dispose();
        Directory.Delete(_folder, true);
    }

    [Fact]
    public void aStoredLevelComesBackAndABrokenOneIsAsIfItWereNotThere()
    {
        _files.setLevel(container(1, 2, 999));
        _files.setLevel(container(1, 2, 1000));
        _files.setLevel(container(12, 3, 5));
        _world.frame();

        var level = _files.getLevel(1, 2)!;
        Assert.Equal((1, 2, 1000), (level.level, level.version, level.timestamp));
        Assert.NotNull(level.data);
        _files.setLevel(container(1, 2, 1001));
        _world.frame();
        Assert.Equal(1001, _files.getLevel(1, 2)!.timestamp);
        Assert.Null(_files.getLevel(1, 3));
        Assert.Null(_files.getLevel(1, 3));
        Assert.Equal([0, 1, 0, 0, 0, 255, 255, 255, 255], File.ReadAllBytes(Path.Combine(_folder, "12.3.bytes"))[..9]);

        File.WriteAllText(Path.Combine(_folder, "5.1.bytes"), "nonsense");
        Assert.Null(_files.getLevel(5, 1));
        Assert.Contains("can't load data from", Assert.Single(_log));
    }

    [Fact]
    public void whoeverWaitsForALevelLearnsThatItCouldNotBeWritten()
    {
        Directory.CreateDirectory(Path.Combine(_folder, "7.1.bytes"));
        var failed = _files.setLevelAsync(container(7, 1, 1));
        var next = _files.setLevelAsync(container(8, 1, 1));
        _world.frame();

        Assert.Contains("level 7.1 serialization error", failed.Exception!.InnerException!.Message);
        Assert.True(next.IsCompletedSuccessfully);
        Assert.NotNull(_files.getLevel(8, 1));
    }

    [Fact]
    public void theLoaderFallsBackOnTheBuiltInCopyAndKeepsWhatItRead()
    {
        var loader = new CachedLevelLoader(new EmbeddedLevelPersistenceManager("Data/Levels", _files));

        var builtIn = loader.load(new LevelID(1, 77));
        Assert.NotNull(builtIn);
        Assert.Same(builtIn, loader.load(new LevelID(1, 77)));

        Assert.Null(loader.load(new LevelID(5000, 1)));
        _files.setLevel(container(5000, 1, 1));
        _world.frame();
        Assert.NotNull(loader.load(new LevelID(5000, 1)));
    }

    [Theory]
    [InlineData(1000, 100, 2)]
    [InlineData(90, 90, 1)]
    public void theSequenceEndsWhereLevelsOrTheConfigurationDo(int configured, int level, int version)
    {
        foreach (var name in new[] { "100.2", "90.1", "100.1", "9.7" })
            File.WriteAllText(Path.Combine(_folder, name + ".bytes"), "");
        var configs = new ConfigProvider();
        configs.setConfig(new LevelsConfig { name = "levels", maxLevel = configured });
        var builtIn = new FakeMetadata(new LevelID(100, 1), 5);
        var downloaded = new CachedLevelPersistenceMetadata(_folder);
        var game = new GameLevelsMetadata(builtIn, downloaded, configs);

        Assert.Equal(new LevelID(level, version), game.getMaxLevel());
        Assert.Equal(7, game.getMaxLevelVersion(9));
        Assert.Equal(5, game.getMaxLevelVersion(10));

        downloaded.setLevel(new LevelID(101, 4));
        Assert.Equal(4, game.getMaxLevelVersion(101));
        downloaded.setLevel(new LevelID(9, 8));
        Assert.Equal(8, game.getMaxLevelVersion(9));
    }

    private static LevelContainerVO container(int level, int version, int timestamp) =>
        new() { level = level, version = version, timestamp = timestamp, rawData = new JRaw("{}") };

    private sealed class FakeMetadata(LevelID max, int version) : ILevelPersistenceMetadata
    {
        public List<int>? getLevelVersions(int levelId) => null;

        public LevelID getMaxLevel() => max;

        public int getMaxLevelVersion(int currentLevel) => version;
    }
}
