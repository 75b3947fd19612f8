/*
 * Checks how FlyCurrencyHelper splits an award into pictures, spaces their starts and reports
 * their arrival. The tests get a helper from create, which collects the amount of each landed
 * picture in a list, then let the game clock run and compare the list and the callbacks with what
 * is expected.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Economy;
using Velmora.Game.Match3.View.Flights;
using Xunit;

namespace Velmora.Tests.Game.Match3.View.Flights;

public class FlyCurrencyHelperTests
{
    /// <summary>
    /// The seconds give the moment of the last landing: the pauses between starts plus one flight.
    /// Six pictures of coins have five pauses, so 5 * 0.245 + 1.12 = 2.345. Three tickets take
    /// three whole flights, one after another. The smaller share comes last, as 11 crystals give 3
    /// 3 3 2.
    /// </summary>
    [Theory]
    [InlineData(CurrencyTypes.COINS, 100, "16 16 16 16 16 16", 5 * 0.245f + 1.12f)]
    [InlineData(CurrencyTypes.COINS, 5, "5", 1.12f)]
    [InlineData(CurrencyTypes.CRYSTALS, 10, "2 2 2 2", 3 * 0.2f + 1)]
    [InlineData(CurrencyTypes.CRYSTALS, 11, "3 3 3 2", 3 * 0.2f + 1)]
    [InlineData(CurrencyTypes.TICKETS, 3, "1 1 1", 3 * 1.12f)]
    public void everyPictureCarriesItsShare(CurrencyTypes currency, int award, string shares, float seconds) =>
        GameDriver.play(async driver =>
        {
            var (helper, arrived) = create();
            var ends = 0;
            helper.lastItemFlyEndCallback = () => ends++;
            helper.flyCurrencyWithAward(Vector3.Zero, new Vector3(3, 4, 0), award, currency);

            await driver.seconds(seconds - 0.1f);
            Assert.Equal(0, ends);
            await driver.seconds(0.2f);

            Assert.Equal(1, ends);
            Assert.Equal(shares, string.Join(' ', arrived));
        });

    [Fact]
    public void everythingArrivesWhenThePlayerSkips() => GameDriver.play(async driver =>
    {
        var (helper, arrived) = create();
        helper.flyCurrencyWithAward(Vector3.Zero, Vector3.One, 64, CurrencyTypes.COINS);
        await driver.seconds(0.3f);
        // At 0.3 seconds, with starts 0.245 apart, two of the four pictures are out and two still
        // wait. Skipping must deliver all four at once, and the time after it must not deliver any
        // again.
        helper.completeAllFlyingTweens();
        Assert.Equal(4, arrived.Count);
        await driver.seconds(2);
        Assert.Equal(4, arrived.Count);
        Assert.Empty(driver.world.findAll<FlyCurrencyItem>());
    });

    [Fact]
    public void theLastCoinIsOutOnePauseAfterItsStart() => GameDriver.play(async driver =>
    {
        var (helper, _) = create();
        var starts = new List<double>();
        var first = driver.world.clock.time;
        helper.itemFlyStartCallback = _ => starts.Add(driver.world.clock.time - first);
        helper.lastItemFlewOutCallback = () => starts.Add(driver.world.clock.time - first);
        helper.flyCurrencyWithAward(Vector3.Zero, Vector3.One, 100, CurrencyTypes.COINS);
        await driver.seconds(3);
        // Six starts and the final callback, which comes one more pause later, at 6 * 0.245 = 1.47
        // seconds.
        Assert.Equal(7, starts.Count);
        Assert.All(starts, static (time, i) => Assert.Equal(i * 0.245, time, 0.03));
    });

    [Fact]
    public void fansThatNeedMorePicturesThanAreReadyBringEverythingAndEndOnce() => GameDriver.play(async driver =>
    {
        var (helper, arrived) = create();
        var sumsAtEnd = new List<int>();
        helper.lastItemFlyEndCallback = () => sumsAtEnd.Add(arrived.Sum());
        await driver.seconds(2);
        for (var i = 0; i < 3; i++)
            helper.flyCurrencyWithAward(Vector3.Zero, Vector3.One, 128, CurrencyTypes.COINS);
        await driver.seconds(4);
        // The single entry means that the callback came once for three overlapping fans, and its
        // sum of 384 that the last share was in by then.
        Assert.Equal([3 * 128], sumsAtEnd);
    });

    private static (FlyCurrencyHelper helper, List<int> arrived) create()
    {
        var arrived = new List<int>();
        var helper = new SceneObject("Flights").add<FlyCurrencyHelper>();
        helper.itemFlyEndCallback = arrived.Add;
        return (helper, arrived);
    }
}
