using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Account.Levels;

public sealed class LevelProgressionTests : IDisposable
{
    private readonly World _world = new();
    private readonly PlayerPersistenceManager _progress = new("Player.enc", null, null);

    public void Dispose() => _world.Dispose();

    [Fact]
    public void theSkippedBlockLeavesNoGapInTheNumbers()
    {
        _progress.setPlayerData(new PlayerData { currentLevel = 6, levelToStartIncrease = 7, levelsIncreaseVal = 2 });
        var progression = new LevelProgression(_progress, new TenTimesMetadata());
        var context = new LevelProgressionContext(progression);

        Assert.Equal(new LevelID(9, 90), progression.getNextLevelId());
        progression.gotoNextLevel();
        Assert.Equal((new LevelID(9, 90), 7), (progression.getCurrentLevelId(), progression.getLevelNumber()));
        progression.gotoNextLevel();
        Assert.Equal((10, 8, 8), (_progress.player.currentLevel, progression.getLevelNumber(), _progress.player.currentLevelNumber));

        Assert.Equal((8, 6), (context.currentLevel, context.levelOnStart));
        context.updateCurrentLevel();
        Assert.Equal(8, context.levelOnStart);

        progression.setCurrentLevel(11, 6);
        Assert.Equal((new LevelID(11, 110), 6), (progression.getCurrentLevelId(), _progress.player.levelVersion));
        progression.setCurrentLevel(1, 0);
        var changes = 0;
        progression.currentLevelChanged += () => changes++;
        progression.gotoPreviousLevel();
        Assert.Equal((1, 0), (_progress.player.currentLevel, changes));
    }

    [Fact]
    public void aWeekBeginsWithTheFirstWinAfterTheLastOneEnded()
    {
        _progress.setPlayerData(new PlayerData());
        var counter = new WeeklyLevelCounter(_progress);

        counter.calculate();
        Assert.Equal(0, _progress.player.weeklyLevels);
        Assert.Equal(_world.clock.utcNow.Date.AddDays(7), DateTime.UnixEpoch.AddSeconds(_progress.player.weeklyLevelsTs));
        counter.calculate();
        counter.calculate();
        Assert.Equal(2, _progress.player.weeklyLevels);

        _world.clock.shift = TimeSpan.FromDays(7);
        counter.calculate();
        Assert.Equal(0, _progress.player.weeklyLevels);

        _world.clock.wrongBy = TimeSpan.FromDays(70);
        counter.calculate();
        counter.calculate();
        _world.clock.wrongBy = TimeSpan.Zero;
        counter.calculate();
        Assert.Equal((0, _world.clock.utcNow.Date.AddDays(7)),
            (_progress.player.weeklyLevels, DateTime.UnixEpoch.AddSeconds(_progress.player.weeklyLevelsTs)));
    }

    private sealed class TenTimesMetadata : ILevelPersistenceMetadata
    {
        public List<int>? getLevelVersions(int levelId) => null;

        public LevelID getMaxLevel() => new(1000, 1);

        public int getMaxLevelVersion(int currentLevel) => currentLevel * 10;
    }
}
