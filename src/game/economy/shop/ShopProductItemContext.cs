using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Ui;
using Velmora.Game.Economy.Multiplier;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Rewards.Lists;
using Velmora.Game.Economy.Store;

namespace Velmora.Game.Economy.Shop;

/// <summary>A card that sells a pack. Its amounts are printed from the reward, so that a card never promises anything else.</summary>
public class ShopProductItemContext : ShopItemContext
{
    private readonly ProductData _product;

    /// <summary>What the pack brings, or last did while the configuration names a reward that doesn't exist.</summary>
    private RewardsConfig.RewardItem _reward = new();

    private ICurrencyMultiplierModeEnabler? _multipliers;

    public ShopProductItemContext(string type, IServiceLocator services, ProductData product, Action<string> onClick) : base(type, services)
    {
        _product = product;
        setValue($"$ {product.price}", "price");
        setValue<Action>(() => onClick(productId), "commandBuyItem");
        refresh();
        // The shelves are filled before the login.
        services.waitService<ICurrencyMultiplierModeEnabler>(follow);
    }

    public string productId => _product.productId!;

    /// <summary>What the pack is mainly bought for.</summary>
    public CurrencyTypes currency { get; private set; }

    protected override string getItemUrl() => configs.getConfig<ShopConfig>().getGraphicsUrl(productId);

    protected sealed override void refresh()
    {
        base.refresh();
        var reward = configs.getConfig<RewardsConfig>().getReward(_product.rewardId);
        setValue(_product.availableForPurchase && reward != null, "isAvailable");
        _reward = reward ?? _reward;
        printAmounts();
        setValue(ProductTitles.of(productId), "title");
        // The first or the second colour of its kind of card: small ones by what they hold, tall ones in turn.
        setValue(type == ShopContext.ShopItemTypes.Small ? currency == CurrencyTypes.COINS ? 1 : 0 : _reward.id % 2, "colour");
    }

    private void follow(ICurrencyMultiplierModeEnabler multipliers)
    {
        _multipliers = multipliers;
        multipliers.currencyModeChanged += onModeChanged;
        unregistered += () => multipliers.currencyModeChanged -= onModeChanged;
        printAmounts();
    }

    private void onModeChanged((CurrencyTypes currency, bool isMultiplied) mode)
    {
        if (mode.currency == CurrencyTypes.COINS)
            printAmounts();
    }

    /// <summary>As they would be paid now.</summary>
    private void printAmounts()
    {
        var rest = _multipliers == null ? _reward.copy() : _reward.asPaid(_multipliers);
        currency = rest.crystals > 0 ? CurrencyTypes.CRYSTALS : CurrencyTypes.COINS;
        setValue(rest.getCurrency(currency) > 0 ? $"{RichTextUtils.getIconTag(currency)} {rest.getCurrency(currency)}" : "", "amount");
        (rest.crystals, rest.coins) = (0, currency == CurrencyTypes.COINS ? 0 : rest.coins);
        var rewards = new RewardContext(rest, RewardContext.RewardContextType.Shop);
        registerContext("rewards", rewards);
        setValue(rewards.rewardItems.List.Count > 0, "hasRest");
    }
}
