using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Shop;
using Velmora.Game.Economy.Store;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Economy.Offers;

/// <summary>One side of the double offer. It has no item while the store does not know its product.</summary>
public sealed class OfferContext : DataContext
{
    private readonly IShopManager _shop;

    public OfferContext(OfferData.Offer offer, IServiceLocator services)
    {
        _shop = services.getService<IShopManager>();
        if (_shop.tryGetProduct(offer.productId, out var product))
            registerContext("item", new ShopOfferItemContext(services, product, initiatePurchase));
        unregistered += () => unregisterContext("item");
    }

    public void initiatePurchase(string productId)
    {
        GameSession.Instance!.showLoadingScreen();
        _shop.initiatePurchase(productId);
    }
}
