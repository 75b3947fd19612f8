using Velmora.Game.App.Contexts;
using Velmora.Game.App.Scenes;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Offers.Commands;
using Velmora.Game.Economy.Store;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Economy.Offers;

/// <summary>
/// Asks the server for the player's pair of offers, and tells it when one of them was bought. Made once the store has started.
/// </summary>
public abstract class OffersController : IOffersController
{
    private readonly OfferType _type;
    private readonly GameFeatures _feature;
    private readonly IServiceLocator _services;

    protected OffersController(Scenes sceneToAwait, OfferType type, GameFeatures feature, IServiceLocator services, ISceneAwaiter scenes)
    {
        (_type, _feature, _services) = (type, feature, services);
        services.getService<IShopManager>().assignStoreCallbacks(onPurchased, static (_, _, _) => { });
        services.getService<IFeatureStatusProvider>().addListener(feature, onFeatureChanged);
        scenes.awaitScene(sceneToAwait, () => requestOfferData().forget());
    }

    public event Action<OfferData> onOffersEnabled = _ => { };

    public event Action<OfferType> onOffersDisabled = _ => { };

    public event Action purchaseOfferSucceed = () => { };

    public OfferData offerData { get; private set; } = OfferData.NullOffer;

    private bool isUnlocked => _services.getService<IFeatureStatusProvider>().isFeatureUnlocked(_feature);

    private string deviceId => _services.getService<IDeviceIdentifierProvider>().getDeviceId();

    private ICommandSender sender => _services.getService<ICommandSender>();

    public bool hasOffers() => !offerData.isNull();

    private OffersConfig getConfig() => _services.getService<IConfigProvider>().getConfig<OffersConfig>();

    private async Task requestOfferData()
    {
        if (!isUnlocked)
            return;
        try
        {
            var reply = await sender.askAsync(new GetOfferCommand(deviceId, _type));
            if (!isUnlocked || reply.data == null || !getConfig().tryToGetComboOffer(reply.data.comboId, out var combo))
                return;
            offerData = new OfferData(combo, getConfig);
            onOffersEnabled(offerData);
        }
        catch (ServerResponseException)
        {
            onOffersDisabled(_type);
        }
    }

    private void onPurchased(ProductData product)
    {
        if (offerData.tryToGetOfferByProductId(product.productId!, out var offer))
            report(new PurchaseOfferCommand(deviceId, offerData.comboId, offer.offerId, product.amount, product.isoCurrencyCode)).forget();
    }

    private async Task report(PurchaseOfferCommand command)
    {
        try
        {
            await sender.askAsync(command);
        }
        catch (ServerResponseException error)
        {
            Log.error($"[{GetType().Name}] purchase offer error: {error.Message}");
            return;
        }
        purchaseOfferSucceed();
        await requestOfferData();
    }

    private void onFeatureChanged(bool isOpen)
    {
        if (isOpen)
        {
            requestOfferData().forget();
            return;
        }
        offerData = OfferData.NullOffer;
        onOffersDisabled(_type);
    }
}
