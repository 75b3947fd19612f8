/*
 * Turns the store's products and the current offers into three lists of cards, which the screen
 * reads by name along with the flags and commands set here. buildLists makes all three anew
 * whenever offers come or go, or when coins start or stop being useful. A product becomes a card
 * only if it is visible, has a reward and is known to ShopConfig or OffersConfig. The flags
 * isShort and isForCoins say which list is on show, and hasCoins which packs may be in them.
 */
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Offers;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Store;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Shop;

/// <summary>
/// The shop's shelves: a short one, and the long one behind "see more", on both of which the offers stand first; and one for
/// those who came for coins.
/// </summary>
public sealed partial class ShopContext : DataContext
{
    public const string NAME = "shop";

    private readonly IShopManager _shop;
    private readonly Action<string> _onItemClick;
    private readonly Component _runner;
    private readonly IModel _model;
    private readonly Func<IPopupManager> _getPopupManager;
    private readonly IServiceLocator _services;

    /// <summary>
    /// The offers of the last build, kept so that a change in the use of coins can rebuild the
    /// shelves without losing them.
    /// </summary>
    private OfferData _offers = OfferData.NullOffer;

    public ShopContext(IShopManager shop, Action<string> onItemClick, Component runner, IModel model, Func<IPopupManager> getPopupManager,
        IServiceLocator services)
    {
        (_shop, _onItemClick, _runner, _model, _getPopupManager, _services) = (shop, onItemClick, runner, model, getPopupManager, services);
        (isShort, isForCoins, hasCoins) = (true, false, true);
        // Needs hasCoins to be set already, and registers all three lists, on which the getters
        // below rely. Offers are added once their controller is there.
        buildLists(OfferData.NullOffer);
        setValue<Action>(seeMore, "seeMoreCommand");
        setValue<Action>(close, "closeCommand");
        setValue<Action>(shopAppeared, nameof(shopAppeared));
        services.waitService<IDoubleOffersController>(followOffers);
    }

    public bool isShort { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>Whether only what brings coins is shown.</summary>
    public bool isForCoins { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>Who has furnished the whole home is sold no coins until there are more rooms.</summary>
    public bool hasCoins { get => getValue<bool>(); private set => setValue(value); }

    public DataListContext items => getContext<DataListContext>()!;

    public DataListContext moreItems => getContext<DataListContext>()!;

    public DataListContext coinItems => getContext<DataListContext>()!;

    private IConfigProvider configs => _services.getService<IConfigProvider>();

    /// <summary>
    /// Where no ICoinUses is registered, coins count as useful.
    /// </summary>
    private bool areCoinsUseful => !_services.hasService<ICoinUses>() || _services.getService<ICoinUses>().isAnyLeft;

    /// <summary>To be called before anybody is told what the shop has.</summary>
    public void sellCoinsWhileUseful()
    {
        // Rebuilds only on a change, since a rebuild replaces all cards and restarts their showing
        // in an open shop.
        if (hasCoins == areCoinsUseful)
            return;
        hasCoins = !hasCoins;
        buildLists(_offers);
    }

    private void followOffers(IDoubleOffersController offers)
    {
        // Held in a variable because the very same delegate must be taken off again below.
        Action<OfferType> onDisabled = _ => buildLists(OfferData.NullOffer);
        offers.onOffersEnabled += buildLists;
        offers.onOffersDisabled += onDisabled;
        unregistered += () =>
        {
            offers.onOffersEnabled -= buildLists;
            offers.onOffersDisabled -= onDisabled;
        };
        // Offers enabled before the subscription are picked up here.
        if (offers.hasOffers())
            buildLists(offers.offerData);
    }

    private void buildLists(OfferData offers)
    {
        _offers = offers;
        var offered = offers.getProducts(_shop);
        // Without hasCoins, a pack of 500 coins and no crystals is dropped, while one of 500 coins
        // and 20 crystals stays. Products of the offers don't pass through this filter.
        var packs = _shop.getProducts().Values.Where(static product => product is { productType: GameProductType.SHOP_ITEM, visible: true })
            .Where(product => hasCoins || !bringsOnlyCoins(product)).ToList();
        var shortPacks = packs.Where(isInShort).OrderBy(static product => product.order);
        // Only the short shelf is sorted by order and ends in the "see more" card; the long one
        // keeps the order of the products.
        replace(nameof(items), [.. makeCards(offered.Concat(shortPacks)), new ShopSeeMoreItemContext(_services)]);
        replace(nameof(moreItems), [.. makeCards(offered.Concat(packs))]);
        // True sorts above false, so packs with coins but no crystals come first, then those with
        // both. Offers are left out.
        replace(nameof(coinItems), [.. makeCards(packs.Where(bringsCoins).OrderByDescending(bringsOnlyCoins))]);
        // New cards have an empty trigger, so in an open shop the showing must run again for them.
        if (_isOpen)
            play(showCards());
    }

    private bool bringsCoins(ProductData product) => configs.getConfig<RewardsConfig>().getReward(product.rewardId) is { coins: > 0 };

    private bool bringsOnlyCoins(ProductData product) =>
        configs.getConfig<RewardsConfig>().getReward(product.rewardId) is { coins: > 0, crystals: 0 };

    /// <summary>
    /// The name must be that of the list's property, which looks its list up by it. On the first
    /// build there is no old list to clear.
    /// </summary>
    private void replace(string name, IDataContext[] cards)
    {
        getContext<DataListContext>(name)?.Clear();
        registerContext(name, new DataListContext(cards));
    }

    /// <summary>
    /// A pack that ShopConfig doesn't list is logged and kept off the short shelf; makeCard then
    /// gives it no card on the others either, unless it is an offer.
    /// </summary>
    private bool isInShort(ProductData product)
    {
        var item = findItem(product);
        if (item == null)
            Log.error($"ProductId {product.productId} not found in ShopConfig items");
        return item is { isInShort: true };
    }

    private ShopItem? findItem(ProductData product) =>
        configs.getConfig<ShopConfig>().items.Find(item => item.productId == product.productId);

    /// <summary>
    /// Products without a reward are dropped before a card is made, and OfType drops the nulls that
    /// makeCard returns.
    /// </summary>
    private IEnumerable<ShopItemContext> makeCards(IEnumerable<ProductData> products) => products
        .Where(product => product.visible && configs.getConfig<RewardsConfig>().getReward(product.rewardId) != null)
        .Select(makeCard).OfType<ShopItemContext>();

    /// <summary>
    /// The view type in ShopConfig wins; a product missing there is still an offer if OffersConfig
    /// knows it. With neither, it gets no card and no log entry, whereas an unknown view type is
    /// logged.
    /// </summary>
    private ShopItemContext? makeCard(ProductData product)
    {
        var isOffer = configs.getConfig<OffersConfig>().tryToGetOfferByProductId(product.productId!, out _);
        switch (findItem(product)?.viewType ?? (isOffer ? ShopItemViewType.Offer : (ShopItemViewType?)null))
        {
            case ShopItemViewType.Tall: return new ShopProductItemContext(ShopItemTypes.Tall, _services, product, _onItemClick);
            case ShopItemViewType.Square: return new ShopProductItemContext(ShopItemTypes.Small, _services, product, _onItemClick);
            case ShopItemViewType.Offer: return new ShopOfferItemContext(_services, product, _onItemClick);
            case { } unknown: Log.error($"[{nameof(ShopContext)}] unknown viewType {unknown}"); return null;
            default: return null;
        }
    }

    /// <summary>The kinds of cards.</summary>
    public static class ShopItemTypes
    {
        public const string Tall = "big";
        public const string Small = "small";
        public const string Offer = "offer";
        public const string SeeMore = "seeMore";
    }
}
