/*
 * Spreads a grant over the player's currencies, lives, boosters and rewards. Currencies and lives
 * go to their managers, boosters straight into the player's data, and rewards are applied one by
 * one by id.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Inbox.Messages;
using Velmora.Game.Match3.Boosters;

namespace Velmora.Game.Inbox;

/// <inheritdoc/>
public sealed class InventoryApplicator(
    IPlayerPersistenceManager persistenceManager, ICurrencyManager currencyManager, ILivesManager livesManager, IRewardManager rewards)
    : IInventoryApplicator
{
    /// <summary>
    /// Keeps no record of what it has given, so a second call with the same message gives
    /// everything again. Amounts are passed on as they are, zeros too.
    /// </summary>
    public void applyInventory(InventoryMessage inboxMessage)
    {
        var grant = inboxMessage.content;
        currencyManager.add(CurrencyTypes.COINS, grant.coins);
        currencyManager.add(CurrencyTypes.CRYSTALS, grant.crystals);
        currencyManager.add(CurrencyTypes.TICKETS, grant.tickets);
        currencyManager.add(CurrencyTypes.BONUS_CREDITS, grant.bonusCredits);
        currencyManager.add(CurrencyTypes.ANIMATION_CREDITS, grant.animatioinCredits);
        livesManager.addLives(grant.lives);
        // Names differ here: what the grant calls dice is added as GLOVE.
        add(InGameBoosterTypes.GLOVE, grant.dice);
        add(InGameBoosterTypes.FIREWORKS, grant.fireworks);
        add(InGameBoosterTypes.HAMMER, grant.hammers);
        add(InGameBoosterTypes.TRAIN, grant.trains);
        add(PreGameBoosterTypes.BOMB, grant.bombs);
        add(PreGameBoosterTypes.RAINBOW, grant.rainbows);
        add(PreGameBoosterTypes.ROCKET, grant.rockets);
        add(PreGameBoosterTypes.TWO_GLIDERS, grant.gliders);
        foreach (var rewardId in grant.rewardIds)
            rewards.applyReward(rewardId, RewardTypes.ADMIN_GIFT);
    }

    /// <summary>
    /// The enum type picks the overload, and with it the in-game or the pre-game stock. The number
    /// alone would not tell them apart.
    /// </summary>
    private void add(InGameBoosterTypes type, int count) =>
        persistenceManager.player.inGameBoosters.addBoostersByType((int)type, count, true);

    private void add(PreGameBoosterTypes type, int count) =>
        persistenceManager.player.preGameBoosters.addBoostersByType((int)type, count, true);
}
