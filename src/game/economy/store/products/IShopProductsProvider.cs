namespace Velmora.Game.Economy.Store.Products;

/// <summary>Makes products of a configuration.</summary>
public interface IShopProductsProvider
{
    /// <summary>A new catalogue, by product id.</summary>
    Dictionary<string, ProductData> getShopItems();

    /// <summary>Of several products with one id the first counts.</summary>
    protected static Dictionary<string, ProductData> catalogueOf(IEnumerable<ProductData> products) =>
        products.DistinctBy(static product => product.productId).ToDictionary(static product => product.productId!);
}
