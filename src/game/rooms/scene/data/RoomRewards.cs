using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Rooms.Scene.Items;
using Velmora.Game.Rooms.Scene.Ui.Flows;
using Velmora.Game.Tracking;

namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>What furnishing pays. The progress keeps a receipt for each payment.</summary>
internal sealed class RoomRewards(IRandomRewardGenerator favorites)
{
    /// <summary>Animation credits that a favourite has paid, in a gift that the player has yet to be shown.</summary>
    public int creditsInGift { get; private set; }

    private static IRewardManager rewards => GameSession.service<IRewardManager>();

    private static PlayerData player => GameSession.service<IPlayerPersistenceManager>().player;

    public void handOverGift() => creditsInGift = 0;

    /// <param name="roomId">Where it stands.</param>
    /// <param name="item">The furniture.</param>
    /// <param name="isLast">Whether the room is complete with it.</param>
    /// <param name="onFavorite">Gets the reward of a favourite.</param>
    public void payForFurniture(int roomId, RoomItemConfig item, bool isLast, Action<int> onFavorite) =>
        player.keepReceipt(Receipt.forFurniture(roomId, item.id), () =>
        {
            if (item.isFavorite)
                payForFavorite(onFavorite);
            if (item.hasReward() && (!item.isFavorite || isLast))
                new AnimatedItemOpenFlow(RoomAssetReward.REWARD_1).pay();
        });

    public void payForRoom(int roomId, int rewardId)
    {
        player.keepReceipt(Receipt.forRoom(roomId), () => rewards.applyReward(rewardId, RewardTypes.ROOM_COMPLETE));
        GameSession.Instance!.sendCurrencyGainedEvent(CurrencyGainedSource.ROOM_COMPLETE, rewardId);
    }

    private void payForFavorite(Action<int> onPaid)
    {
        var rewardId = favorites.generateRewardId();
        creditsInGift = rewards.getRewardById(rewardId)?.animationCredits ?? 0;
        rewards.applyReward(rewardId, RewardTypes.FAVORITE_ITEM);
        onPaid(rewardId);
        GameSession.Instance!.sendCurrencyGainedEvent(CurrencyGainedSource.SPECIAL_ITEM, rewardId);
    }
}
