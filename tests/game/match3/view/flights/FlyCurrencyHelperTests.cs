using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Economy;
using Velmora.Game.Match3.View.Flights;
using Xunit;

namespace Velmora.Tests.Game.Match3.View.Flights;

public class FlyCurrencyHelperTests
{
    [Theory]
    [InlineData(CurrencyTypes.COINS, 100, "16 16 16 16 16 16", 5 * 0.245f + 1.12f)]
    [InlineData(CurrencyTypes.COINS, 5, "5", 1.12f)]
    [InlineData(CurrencyTypes.CRYSTALS, 10, "2 2 2 2", 3 * 0.2f + 1)]
    [InlineData(CurrencyTypes.TICKETS, 3, "1 1 1", 3 * 1.12f)]
    public void everyPictureCarriesItsShare(CurrencyTypes currency, int award, string shares, float seconds) => GameDriver.play(async driver =>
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
        helper.completeAllFlyingTweens();
        Assert.Equal(4, arrived.Count);
        await driver.seconds(2);
        Assert.Equal(4, arrived.Count);
        Assert.Empty(driver.world.findAll<FlyCurrencyItem>());
    });

    private static (FlyCurrencyHelper helper, List<int> arrived) create()
    {
        var arrived = new List<int>();
        var helper = new SceneObject("Flights").add<FlyCurrencyHelper>();
        helper.itemFlyEndCallback = arrived.Add;
        return (helper, arrived);
    }
}
