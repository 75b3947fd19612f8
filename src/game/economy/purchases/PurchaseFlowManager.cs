/*
 * Settles a price against the wallet and reports through the callbacks set beforehand. The asked
 * currency is tried first, then its substitute, and otherwise the shortfall is reported; nothing
 * is taken in that case.
 */
namespace Velmora.Game.Economy.Purchases;

/// <inheritdoc cref="IPurchaseFlowManager"/>
/// <param name="currencyManager">The wallet that pays.</param>
/// <param name="hasCurrencyRedeemLogic">Whether another currency may pay where one is used up.</param>
/// <param name="getRedeemCurrency">Which one that is.</param>
public sealed class PurchaseFlowManager(
    ICurrencyManager currencyManager, Func<CurrencyTypes, bool> hasCurrencyRedeemLogic,
    Func<CurrencyTypes, CurrencyTypes> getRedeemCurrency)
    : IPurchaseFlowManager
{
    public Func<CurrencyTypes, bool> hasCurrencyRedeemLogic { get; set; } = hasCurrencyRedeemLogic;

    public Func<CurrencyTypes, CurrencyTypes> getRedeemCurrency { get; set; } = getRedeemCurrency;

    public Action onPurchaseComplete { get; set; } = () => { };

    public Action onPurchaseCanceled { get; set; } = () => { };

    public NotEnoughCallback onNotEnoughMoney { get; set; } = (_, _) => { };

    /// <summary>
    /// The substitute steps in only at a balance of exactly 0, and pays the whole price one to one.
    /// For a price of 10, a balance of 3 reports 7 missing, even if the substitute could cover it.
    /// </summary>
    public void initiatePurchase(CurrencyTypes currency, int price)
    {
        // Currency 0 completes without touching the wallet, whatever the price.
        if (currency == 0)
        {
            onPurchaseComplete();
            return;
        }
        var balance = currencyManager.getCurrency(currency);
        if (balance >= price)
            pay(currency, price);
        else if (balance == 0 && hasCurrencyRedeemLogic(currency) && currencyManager.getCurrency(getRedeemCurrency(currency)) >= price)
            pay(getRedeemCurrency(currency), price);
        else
            onNotEnoughMoney(currency, price - balance);
    }

    private void pay(CurrencyTypes currency, int price)
    {
        // Taken before the callback, which therefore sees the reduced balance.
        currencyManager.remove(currency, price);
        onPurchaseComplete();
    }
}
