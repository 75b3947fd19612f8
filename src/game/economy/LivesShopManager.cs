using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Tracking;

namespace Velmora.Game.Economy;

/// <inheritdoc cref="ILivesShopManager"/>
public sealed class LivesShopManager(ILivesManager livesManager, IConfigProvider configProvider) : ILivesShopManager
{
    public Action onNotEnoughMoney { get; set; } = () => { };

    public Action<int> onItemBought { get; set; } = _ => { };

    public void buyLives()
    {
        if (livesManager.hasMaxLives())
            return;
        var price = configProvider.getConfig<EconomyConfig>().livesBooster;
        if (!GameSession.Instance!.canWeBuy(CurrencySpentReason.BUY_LIVES, "BUY_LIVES", CurrencyTypes.CRYSTALS, price))
        {
            onNotEnoughMoney();
            return;
        }
        livesManager.setLivesToMax();
        onItemBought(price);
    }
}
