namespace Velmora.Game.Economy.Purchases;

/// <summary>Pays prices in the game's own currencies. Who buys sets all three callbacks first; they stay until the next one does.</summary>
public interface IPurchaseFlowManager
{
    Action onPurchaseComplete { get; set; }

    Action onPurchaseCanceled { get; set; }

    NotEnoughCallback onNotEnoughMoney { get; set; }

    void initiatePurchase(CurrencyTypes currency, int price);
}
