using Velmora.Game.Economy;
using Velmora.Game.Economy.Flights;
using Xunit;

namespace Velmora.Tests.Game.Economy.Flights;

public class WinRewardFlyTests
{
    [Theory]
    [InlineData(100, CurrencyTypes.COINS, false, 6)]
    [InlineData(15, CurrencyTypes.COINS, false, 1)]
    [InlineData(0, CurrencyTypes.COINS, false, 1)]
    [InlineData(200, CurrencyTypes.COINS, false, 8)]
    [InlineData(200, CurrencyTypes.COINS, true, 12)]
    [InlineData(5, CurrencyTypes.CRYSTALS, false, 5)]
    [InlineData(20, CurrencyTypes.CRYSTALS, false, 8)]
    public void aHandfulOfIconsCarriesAnyAmount(int award, CurrencyTypes currency, bool isUnlimited, int icons) =>
        Assert.Equal(icons, WinRewardFlyController.getCurrencyCountFlyingToTopPanel(award, currency, isUnlimited));
}
