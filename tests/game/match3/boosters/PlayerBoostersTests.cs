/*
 * Checks how in-game and pre-game boosters are counted, bought, used up and made free for a time.
 * The tests share the shape of one Purse: its progress holds the player, its wallet pays, and its
 * session's service locator lends the services the boosters ask for, so a service is registered
 * before the call that needs it. xunit builds and disposes a new instance for each test case, so
 * counts and crystals start afresh.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;
using Velmora.Game.Core.Timers;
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
            // Each pair is (free, paid) after one use. From (1, 1) the first use takes the free
            // one, the second the paid one, and the third must not push a count below zero.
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
        Assert.Equal((owned, crystalsLeft),
            (boosters.getOverallCountByType((int)InGameBoosterTypes.GLOVE), _purse.wallet.getCurrency(CurrencyTypes.CRYSTALS)));
    }

    [Fact]
    public void noCrystalsAreTakenForAnEmptyPack()
    {
        var configs = new EmbeddedConfigProvider();
        // The amount is changed in the object the provider hands out, so tryToBuy has to meet that
        // same object. The 500 crystals would cover the usual 180, so only the empty pack explains
        // the refusal.
        configs.getConfig<EconomyConfig>().getLevelBooster(InGameBoosterTypes.GLOVE).amount = 0;
        _purse.session.serviceLocator.registerService<IConfigProvider>(configs);
        _purse.wallet.add(CurrencyTypes.CRYSTALS, 500);
        Assert.Equal((false, 500), (boosters.tryToBuy((int)InGameBoosterTypes.GLOVE), _purse.wallet.getCurrency(CurrencyTypes.CRYSTALS)));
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
        // The two types differ in what isUnlimited answers: the bomb keeps its 5 and its choice,
        // while the rocket is used up as usual, down to 4 and no longer chosen.
        foreach (var (type, isChosen, left) in new[] { (PreGameBoosterTypes.BOMB, true, 5), (PreGameBoosterTypes.ROCKET, false, 4) })
        {
            chosen.addBoostersByType((int)type, 5, true);
            chosen.changeBoosterState((int)type, true);
            chosen.boosterWasUsed((int)type);
            Assert.Equal((isChosen, left), (chosen.isEnabled((int)type), chosen.getOverallCountByType((int)type)));
        }
    }

    /// <summary>
    /// Frees bombs only. Its events accept handlers and drop them, and setUnlimitedFor throws, so a
    /// test fails if using a booster tries to grant time.
    /// </summary>
    private sealed class BombsForFree : IUnlimitedBoostersManager
    {
        public event Action<PreGameBoosterTypes, bool>? onUnlimitedStatusChanged { add { } remove { } }

        public event Action<PreGameBoosterTypes, int>? onTickToExpire { add { } remove { } }

        public void setUnlimitedFor(PreGameBoosterTypes type, int seconds, bool add) => throw new NotSupportedException();

        public bool isUnlimited(PreGameBoosterTypes type) => type == PreGameBoosterTypes.BOMB;

        public int getExpirationTime(PreGameBoosterTypes type) => 60;
    }

    [Fact]
    public void whatIsBoughtOrGivenArrivesAlsoWhenTheSavedListLacksItsType()
    {
        _purse.session.serviceLocator.registerService<IConfigProvider>(new EmbeddedConfigProvider());
        _purse.wallet.add(CurrencyTypes.CRYSTALS, 250);
        // The list names type 0 only, so purchase and gift must each create the missing entry.
        // These boosters are read apart from the purse's player, yet tryToBuy still pays from the
        // purse's wallet.
        var saved = JsonMapper.read<PlayerInGameBoosters>("""{"inGameBoosters": [{"type": 0, "count": 2}], "paidBoosters": []}""");
        List<(int, int)> told = [];
        PlayerInGameBoosters.boosterCountChanged += (type, count) => told.Add((type, count));

        Assert.True(saved.tryToBuy((int)InGameBoosterTypes.TRAIN));
        saved.addBoostersByType((int)InGameBoosterTypes.GLOVE, 1, false);

        Assert.Equal([2, 1, 3, 0], saved.getBoostersInventory().Values);
        Assert.Equal([(2, 3), (1, 1)], told);
        Assert.Equal(10, _purse.wallet.getCurrency(CurrencyTypes.CRYSTALS));
    }

    [Fact]
    public void anUnlimitedBoosterCostsNothingUntilItsTimeIsOverAlsoAfterARestart()
    {
        const PreGameBoosterTypes bomb = PreGameBoosterTypes.BOMB;
        var (now, timers, stock) = (100, new TimerManager(), _purse.progress.player.preGameBoosters);
        stock.addBoostersByType(bomb, 5);
        using (var yesterday = new UnlimitedBoostersManager(new TimerManager(), _purse.progress, () => now))
        {
            // Without add the time counts from now: 100 + 10 = 110. With add it goes on top of
            // that: 110 + 30 = 140. The rocket has nothing to add to and ends at 105, and zero
            // seconds leave the rainbow's timestamp at 0.
            yesterday.setUnlimitedFor(bomb, 10, false);
            yesterday.setUnlimitedFor(bomb, 30, true);
            yesterday.setUnlimitedFor(PreGameBoosterTypes.ROCKET, 5, true);
            yesterday.setUnlimitedFor(PreGameBoosterTypes.RAINBOW, 0, true);
        }
        Assert.Equal((140, 105, 0), (_purse.progress.player.unlimitedBombTimestamp, _purse.progress.player.unlimitedRocketTimestamp,
            _purse.progress.player.unlimitedRainbowTimestamp));

        now = 120;
        // The second manager knows the first one's work only through the timestamps in the
        // progress. At 120 the bomb has 140 - 120 = 20 seconds left, while the rocket ran out at
        // 105.
        using var unlimited = new UnlimitedBoostersManager(timers, _purse.progress, () => now);
        _purse.session.serviceLocator.registerService<IUnlimitedBoostersManager>(unlimited);
        List<(PreGameBoosterTypes, bool)> told = [];
        unlimited.onUnlimitedStatusChanged += (type, isUnlimited) => told.Add((type, isUnlimited));
        stock.boosterWasUsed((int)bomb);
        Assert.Equal((20, 5, true, false), (unlimited.getExpirationTime(bomb), stock.getOverallCountByType(bomb),
            stock.isEnabled((int)bomb), stock.isEnabled((int)PreGameBoosterTypes.ROCKET)));

        PrelevelBoostersStateController.setState(bomb, true);
        // The lambda reads the variable now, so this moves the manager's clock past 140; the
        // timers are a separate clock and must be updated too. The end also has to clear the
        // choice kept in PrelevelBoostersStateController.
        now = 141;
        timers.update(21);
        Assert.Equal([(bomb, false)], told);
        Assert.False(stock.isEnabled((int)bomb) || PrelevelBoostersStateController.getState(bomb));
        stock.boosterWasUsed((int)bomb);
        Assert.Equal(4, stock.getOverallCountByType(bomb));

        // The whole player is replaced, so the manager must read the new timestamp: 200 - 141 =
        // 59. Here stock still belongs to the former player, which is why the boosters are fetched
        // anew.
        _purse.progress.setPlayerData(new PlayerData { unlimitedGliderTimestamp = 200 });
        Assert.Equal((59, true), (unlimited.getExpirationTime(PreGameBoosterTypes.TWO_GLIDERS),
            _purse.progress.player.preGameBoosters.isEnabled((int)PreGameBoosterTypes.TWO_GLIDERS)));
    }
}
