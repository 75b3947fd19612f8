using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;

namespace Velmora.Game.Account.Progress;

/// <summary>What a new player begins with: a reward, where the configuration names one that exists, else its own amounts.</summary>
internal sealed class InitialInventory(InitialInventoryConfig inventory, RewardsConfig.RewardItem? reward)
{
    public static InitialInventory? find(IConfigProvider? configProvider)
    {
        if (configProvider?.hasConfig(ConfigNames.getConfigNameByClass<InitialInventoryConfig>()) != true)
            return null;
        var inventory = configProvider.getConfig<InitialInventoryConfig>();
        return new InitialInventory(inventory, configProvider.getConfig<RewardsConfig>().getReward(inventory.rewardId));
    }

    public CurrencyContainer createWallet() => new()
    {
        coins = reward?.coins ?? inventory.coins,
        crystals = reward?.crystals ?? inventory.crystals,
        tickets = reward?.tickets ?? inventory.helperTickets,
        bonusCredits = reward?.bonusCredits ?? inventory.bonusCredits,
        animationCredits = reward?.animationCredits ?? inventory.animationCredits,
    };
}
