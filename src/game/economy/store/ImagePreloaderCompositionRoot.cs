using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Images;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Offers;

namespace Velmora.Game.Economy.Store;

/// <summary>Has the pictures of the shop and the offers fetched while the player does something else.</summary>
public sealed class ImagePreloaderCompositionRoot(Component session)
{
    public void compose(IServiceLocator serviceLocator)
    {
        if (serviceLocator.hasService<IImagePreloader>())
            return;
        var preloader = new ImagePreloader(() => session);
        serviceLocator.registerService<IImagePreloader>(preloader);
        if (World.current.options.cacheFolder is { } folder)
            preloader.preload(getLinksToPreload(serviceLocator.getService<IConfigProvider>()), Path.Combine(folder, ImagePreloader.FOLDER));
    }

    private static IEnumerable<string> getLinksToPreload(IConfigProvider configs)
    {
        var shop = configs.getConfig<ShopConfig>();
        var offers = configs.getConfig<OffersConfig>();
        (string path, string url)[] links =
        [
            .. shop.items.Select(item => (item.graphics, item.getGraphicsUrl())),
            (shop.seeMoreGraphics, shop.getSeeMoreGraphicsUrl()),
            .. offers.getOffers().Select(offer => (offer.graphics, offer.getGraphicsUrl())),
            (offers.icon, offers.getIconUrl()),
            .. offers.getCombos().Select(combo => (combo.header, combo.getHeaderUrl())),
        ];
        // What has no picture has an address all the same: that of the folder.
        return links.Where(link => link.path.Length > 0).Select(link => link.url).Distinct();
    }
}
