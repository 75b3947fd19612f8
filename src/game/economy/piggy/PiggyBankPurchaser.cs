/*
 * Sells the piggy bank's pack through the shop and turns each reported purchase into crystals. The
 * constructor registers with the shop, so a purchase is paid whether or not buy was called in this
 * run; buy only adds the callbacks of whoever is waiting. Those are taken out once, on success or
 * on failure.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Store;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Economy.Piggy;

/// <summary>It always listens: the store may report the pack long after it was bought, or in a later run.</summary>
public sealed class PiggyBankPurchaser : IPiggyBankPurchaser
{
    private readonly IServiceLocator _services;
    /// <summary>
    /// Both are null while nobody waits; a new buy replaces the pair.
    /// </summary>
    private (Action? onSuccess, Action? onError) _buyer;

    public PiggyBankPurchaser(IServiceLocator services)
    {
        _services = services;
        services.getService<IShopManager>().assignStoreCallbacks(onPurchased, (_, _, _) => takeBuyer().onError?.Invoke());
    }

    public void buy(string productId, Action? onSuccess, Action? onError)
    {
        // Stored before the shop is called, so that even an immediate answer finds them.
        _buyer = (onSuccess, onError);
        _services.getService<IShopManager>().initiatePurchase(productId);
    }

    /// <summary>
    /// The amount is read before the bank is emptied. With a limit of 1000, a bank of 1200 pays
    /// 1200 and one emptied meanwhile pays 1000.
    /// </summary>
    private void onPurchased(ProductData product)
    {
        if (product.productType != GameProductType.PIGGY_BANK)
            return;
        var bank = _services.getService<IPlayerPersistenceManager>().player.piggyBankData;
        // Only a full one is sold. It may have been emptied since, by a purchase in another window.
        var crystals = Math.Max(bank.currency, _services.getService<IConfigProvider>().getConfig<PiggyBankConfig>().limit);
        bank.currency = 0;
        _services.getService<ICurrencyManager>().add(CurrencyTypes.CRYSTALS, crystals);
        Model.instance.getContext<PiggyBankContext>(PiggyBankContext.NAME)?.updateData();
        GameSession.Instance!.presentPurchase(gift => gift.setReward(new() { crystals = crystals }).setRewardType(RewardTypes.PURCHASE)
            .setRewardType(UniversalRewardRewardType.REWARD_BOX_PINK)
            .setHeader("purchaseComplete").setTrigger("entryPurchaseComplete").showPopup());
        takeBuyer().onSuccess?.Invoke();
    }

    /// <summary>
    /// Clears the pair before the caller invokes it, so a callback that starts another purchase
    /// keeps its new pair.
    /// </summary>
    private (Action? onSuccess, Action? onError) takeBuyer()
    {
        var buyer = _buyer;
        _buyer = default;
        return buyer;
    }
}
