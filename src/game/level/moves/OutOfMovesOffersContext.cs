using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Offers;
using Velmora.Game.Economy.Shop;
using Velmora.Game.Economy.Store;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Level.Moves;

/// <summary>The two offers below the popup that sells moves, or none, with a dot for each.</summary>
public sealed class OutOfMovesOffersContext : DataContext
{
    public const string NAME = "outOfMovesOffers";

    private readonly Func<int> _getCurrentId;

    public OutOfMovesOffersContext(OfferData offerData, IServiceLocator services, Func<int> getCurrentId, Action<string> tryToBuyProduct)
    {
        _getCurrentId = getCurrentId;
        var products = offerData.getProducts(services.getService<IShopManager>());
        offers = new DataListContext(products.Select(product => new ShopOfferItemContext(services, product, tryToBuyProduct)));
        circleItems = new DataListContext(products.Select(static (_, id) => new OutOfMovesOfferCircleItemContext(id)));
        registerContext(nameof(offers), offers);
        registerContext(nameof(circleItems), circleItems);
        var features = services.getService<IFeatureStatusProvider>();
        onFeatureStatusChanged(features.isFeatureUnlocked(GameFeatures.OUT_OF_MOVES_OFFERS));
        features.addListener(GameFeatures.OUT_OF_MOVES_OFFERS, onFeatureStatusChanged);
        unregistered += () =>
        {
            features.removeListener(GameFeatures.OUT_OF_MOVES_OFFERS, onFeatureStatusChanged);
            offers.Clear();
        };
        updateCurrentCircleItem();
    }

    public DataListContext offers { get; }

    public DataListContext circleItems { get; }

    public bool IsActive { get => getValue<bool>(); set => setValue(value); }

    /// <summary>Put in by the view: what slides.</summary>
    public Func<Transform?>? containerTransform { get => getValue<Func<Transform?>>(); set => setValue(value); }

    public void updateCurrentCircleItem()
    {
        foreach (var dot in circleItems.List.Cast<OutOfMovesOfferCircleItemContext>())
            dot.updateActiveState(_getCurrentId());
        setValue(_getCurrentId() > 0, "hasPrevious");
        setValue(_getCurrentId() < offers.Count - 1, "hasNext");
    }

    public void onFeatureStatusChanged(bool isActive) => IsActive = isActive && offers.Count > 0;
}
