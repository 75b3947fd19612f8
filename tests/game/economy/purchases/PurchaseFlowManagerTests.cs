using Velmora.Game.Economy;
using Velmora.Game.Economy.Purchases;
using Xunit;

namespace Velmora.Tests.Game.Economy.Purchases;

public sealed class PurchaseFlowManagerTests : IDisposable
{
    private readonly Purse _purse = new();

    public void Dispose() => _purse.Dispose();

    [Theory]
    [InlineData(0, 99, false, "bought", 50, 70)]
    [InlineData(1, 50, false, "bought", 0, 70)]
    [InlineData(1, 70, true, "20 COINS short", 50, 70)]
    [InlineData(5, 60, false, "60 BONUS_CREDITS short", 50, 70)]
    [InlineData(5, 60, true, "bought", 50, 10)]
    [InlineData(5, 71, true, "71 BONUS_CREDITS short", 50, 70)]
    public void paysOrSaysWhatIsMissing(int currency, int price, bool canRedeem, string outcome, int coins, int tickets)
    {
        _purse.wallet.add(CurrencyTypes.COINS, 50);
        _purse.wallet.add(CurrencyTypes.TICKETS, 70);
        var result = "";
        var purchases = new PurchaseFlowManager(_purse.wallet, _ => canRedeem, _ => CurrencyTypes.TICKETS)
        {
            onPurchaseComplete = () => result += "bought",
            onNotEnoughMoney = (lacking, missing) => result += $"{missing} {lacking} short",
        };
        purchases.initiatePurchase((CurrencyTypes)currency, price);
        Assert.Equal((outcome, coins, tickets),
            (result, _purse.wallet.getCurrency(CurrencyTypes.COINS), _purse.wallet.getCurrency(CurrencyTypes.TICKETS)));
    }
}
