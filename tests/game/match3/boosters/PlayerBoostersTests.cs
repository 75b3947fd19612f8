using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Match3.Boosters;
using Velmora.Tests.Game.Economy;
using Xunit;

namespace Velmora.Tests.Game.Match3.Boosters;

public sealed class PlayerBoostersTests : IDisposable
{
    private readonly Purse _purse = new();

    private PlayerInGameBoosters boosters => _purse.progress.player.inGameBoosters;

    public void Dispose() => _purse.Dispose();

    [Fact]
    public void freeBoostersAreUsedFirstAndNeverMoreThanThereAre()
    {
        const int hammer = (int)InGameBoosterTypes.HAMMER;
        boosters.addBoostersByType(hammer, 1, true);
        boosters.addBoostersByType(hammer, 1, false);
        var left = new List<(int, int)>();
        for (var i = 0; i < 3; i++)
        {
            boosters.boosterWasUsed(hammer);
            left.Add((boosters.getCount(hammer, true), boosters.getCount(hammer, false)));
        }
        Assert.Equal([(0, 1), (0, 0), (0, 0)], left);
    }

    [Theory]
    [InlineData(180, true, 3, 0)]
    [InlineData(179, false, 0, 179)]
    public void aPackIsSoldToWhoCanPayIt(int crystals, bool isSold, int owned, int crystalsLeft)
    {
        _purse.session.serviceLocator.registerService<IConfigProvider>(new EmbeddedConfigProvider());
        _purse.wallet.add(CurrencyTypes.CRYSTALS, crystals);
        Assert.Equal(isSold, boosters.tryToBuy((int)InGameBoosterTypes.GLOVE));
        Assert.Equal((owned, crystalsLeft), (boosters.getOverallCountByType((int)InGameBoosterTypes.GLOVE), _purse.wallet.getCurrency(CurrencyTypes.CRYSTALS)));
    }

    [Fact]
    public void aChosenBoosterStaysSoUntilItIsUsed()
    {
        var chosen = _purse.progress.player.preGameBoosters;
        const int bomb = (int)PreGameBoosterTypes.BOMB;
        chosen.addBoostersByType(bomb, 5, true);
        chosen.changeBoosterState(bomb, true);
        Assert.True(chosen.isEnabled(bomb));
        chosen.boosterWasUsed(bomb);
        Assert.Equal((false, 4), (chosen.isEnabled(bomb), chosen.getOverallCountByType(bomb)));
    }

    [Fact]
    public void aBoosterThatCostsNothingStaysAndStaysChosen()
    {
        _purse.session.serviceLocator.registerService<IUnlimitedBoostersManager>(new BombsForFree());
        var chosen = _purse.progress.player.preGameBoosters;
        foreach (var (type, isChosen, left) in new[] { (PreGameBoosterTypes.BOMB, true, 5), (PreGameBoosterTypes.ROCKET, false, 4) })
        {
            chosen.addBoostersByType((int)type, 5, true);
            chosen.changeBoosterState((int)type, true);
            chosen.boosterWasUsed((int)type);
            Assert.Equal((isChosen, left), (chosen.isEnabled((int)type), chosen.getOverallCountByType((int)type)));
        }
    }

    private sealed class BombsForFree : IUnlimitedBoostersManager
    {
        public event Action<PreGameBoosterTypes, bool>? onUnlimitedStatusChanged { add { } remove { } }

        public event Action<PreGameBoosterTypes, int>? onTickToExpire { add { } remove { } }

        public void setUnlimitedFor(PreGameBoosterTypes type, int seconds, bool add) => throw new NotSupportedException();

        public bool isUnlimited(PreGameBoosterTypes type) => type == PreGameBoosterTypes.BOMB;

        public int getExpirationTime(PreGameBoosterTypes type) => 60;
    }
}
