using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Store;

namespace Velmora.Game.Economy.Shop;

/// <summary>The card that leads to the rest of the shop.</summary>
public sealed class ShopSeeMoreItemContext : ShopItemContext
{
    public ShopSeeMoreItemContext(IServiceLocator services) : base(ShopContext.ShopItemTypes.SeeMore, services) => refresh();

    protected override string getItemUrl() => configs.getConfig<ShopConfig>().getSeeMoreGraphicsUrl();
}
