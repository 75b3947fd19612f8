namespace Velmora.Game.Economy.Store.Products;

/// <summary>All that the game sells. The first provider that names an id wins.</summary>
public sealed class GameProductsProvider(params IShopProductsProvider[] providers) : IShopProductsProvider
{
    public Dictionary<string, ProductData> getShopItems() =>
        IShopProductsProvider.catalogueOf(providers.SelectMany(static provider => provider.getShopItems().Values));
}
