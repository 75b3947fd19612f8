using Velmora.Engine;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Store;
using Velmora.Game.Net.Screens;
using Velmora.Game.Tracking;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.App.Session;

/// <summary>Paying with what the player has, and buying for money.</summary>
public sealed partial class GameSession
{
    /// <summary>Pays a price, if the player can, and reports what it went for.</summary>
    /// <returns>Whether it was paid.</returns>
    public bool canWeBuy(CurrencySpentReason spentReason, string source, CurrencyTypes currency, int price)
    {
        var purse = serviceLocator.getService<ICurrencyManager>();
        if (purse.getCurrency(currency) < price)
            return false;
        purse.remove(currency, price);
        if (price > 0)
            sendCurrencySpentEvent(currency, price, spentReason, source);
        return true;
    }

    public void sendCurrencySpentEvent(CurrencyTypes currencyType, int amount, CurrencySpentReason coinsSpentReason, string source)
    {
        InvokeTrackingEvent(Tracking.Tracking.CURRENCY_SPENT_REASON, coinsSpentReason);
        InvokeTrackingEvent(Tracking.Tracking.CURRENCY_SPENT_SOURCE, source);
        InvokeTrackingEvent(TrackingUtils.getTrackingSpentType(currencyType), amount);
    }

    public void sendCurrencyGainedEvent(CurrencyGainedSource currencyGainSource, int rewardId)
    {
        if (serviceLocator.getService<IConfigProvider>().getConfig<RewardsConfig>().getReward(rewardId) is { } reward)
        {
            if (reward.crystals > 0)
                InvokeTrackingEvent(Tracking.Tracking.CRYSTALS_GAINED, reward.crystals);
            if (reward.coins > 0)
                InvokeTrackingEvent(Tracking.Tracking.COINS_GAINED, reward.coins);
        }
        InvokeTrackingEvent(Tracking.Tracking.CURRENCY_GAINED_SOURCE, currencyGainSource);
    }

    /// <summary>Says why nothing can be bought: there is no store on a desktop.</summary>
    public void tryToBuyShopPurchase(string productId) =>
        showErrorPopup(
            serviceLocator.getService<IConnectionChecker>().hasConnection ? "Purchase is unavailable." : "No internet connection available",
            null);

    /// <summary>Shows a message in the lobby and in a room; a running level is not disturbed.</summary>
    public void showErrorPopup(string error, ProductData? productData) =>
        World.current.find<BaseNonGamePopupManager>()?.showErrorPopup(error, productData);
}
