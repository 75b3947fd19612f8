using Velmora.Game.Events.Generator;

namespace Velmora.Game.Economy.Store.Products;

/// <summary>The packs of the generator.</summary>
public sealed class GeneratorProductsProvider(Func<GeneratorConfig> getConfig) : IShopProductsProvider
{
    public Dictionary<string, ProductData> getShopItems() => IShopProductsProvider.catalogueOf((getConfig().generators ?? [])
        .Where(static pack => !string.IsNullOrEmpty(pack.packName))
        .Select(static pack => new ProductData(pack.productId, pack.rewardId, 1, false, GameProductType.GENERATOR)));
}
