using Velmora.Game.Account.Levels;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Economy.Rewards;

public sealed class LevelRewardProviderTests
{
    private readonly EconomyConfig _economy = new()
    {
        levelCompleteGemsNormal = new() { levelReward = 8 },
        levelCompleteGemsHard = new() { levelReward = 16 },
        levelCompleteGemsSuperHard = new() { levelReward = 24 },
        levelCompleteStoryRoomCredits = new() { reward = 1, hardReward = 2, superHardReward = 3 },
    };

    [Theory]
    [InlineData(null, 8, 1)]
    [InlineData(LevelComplexity.EASY, 8, 1)]
    [InlineData(LevelComplexity.NORMAL, 8, 1)]
    [InlineData(LevelComplexity.HARD, 16, 2)]
    [InlineData(LevelComplexity.TOO_HARD, 24, 3)]
    public void harderLevelsPayMore(LevelComplexity? complexity, int crystals, int credits)
    {
        var provider = new LevelRewardProvider(new Won(complexity), new AtLevelEight());
        var otherBonusLevel = new BonusLevelsConfig { levels = [new() { level = 8 }], constants = new() { crystal = 50 } };
        Assert.Equal(crystals, provider.getPreviousLevelReward(CurrencyTypes.CRYSTALS, _economy, otherBonusLevel));
        Assert.Equal(credits, provider.getPreviousLevelReward(CurrencyTypes.BONUS_CREDITS, _economy, null));
    }

    [Fact]
    public void aBonusLevelPaysTheSameWhateverItsDifficulty()
    {
        var provider = new LevelRewardProvider(new Won(LevelComplexity.TOO_HARD), new AtLevelEight());
        var bonusLevels = new BonusLevelsConfig { levels = [new() { level = 7 }], constants = new() { crystal = 50 } };
        Assert.Equal(50, provider.getPreviousLevelReward(CurrencyTypes.CRYSTALS, _economy, bonusLevels));
    }

    private sealed class Won(LevelComplexity? complexity) : ILevelInfoProvider
    {
        public LevelVO? currentLevel => null;

        public LevelVO? previousLevel => complexity is { } known ? new LevelVO { levelComplexity = known } : null;

        public LevelVO? nextLevel => null;
    }

    private sealed class AtLevelEight : ILevelProgression
    {
        public event Action currentLevelChanged { add { } remove { } }

        public LevelID getCurrentLevelId() => new(8, 1);

        public LevelID getPreviousLevelId() => new(7, 1);

        public LevelID getNextLevelId() => new(9, 1);

        public void setCurrentLevel(int levelId, int version) => throw new NotSupportedException();

        public LevelID getMaxLevel() => new(30, 1);

        public void gotoNextLevel() => throw new NotSupportedException();

        public void gotoPreviousLevel() => throw new NotSupportedException();

        public int getLevelNumber() => 8;
    }
}
