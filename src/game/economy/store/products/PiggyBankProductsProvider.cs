using Velmora.Game.Economy.Piggy;

namespace Velmora.Game.Economy.Store.Products;

/// <summary>The pack that opens the piggy bank. It has no reward of its own.</summary>
public sealed class PiggyBankProductsProvider(Func<PiggyBankConfig> getConfig) : IShopProductsProvider
{
    private const int ORDER = 10;

    public Dictionary<string, ProductData> getShopItems() =>
        IShopProductsProvider.catalogueOf([new ProductData(getConfig().productId, 0, ORDER, false, GameProductType.PIGGY_BANK)]);
}
