using System.Numerics;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Effects;

namespace Velmora.Game.Rooms.Scene.Ui.Flows;

/// <summary>Celebrates a favourite, which has paid as it opened.</summary>
public sealed class FavoriteItemOpenFlow(Vector3 startPosition, RoomEffectsManager effects, IRandomRewardGenerator rewardGenerator)
    : RewardItemOpenFlow
{
    public override Task start()
    {
        var rewardId = rewardGenerator.getLastGeneratedReward();
        var reward = find(rewardId);
        effects.showItemFoundEffect(startPosition, new CurrencyItem(CurrencyTypes.CRYSTALS, reward?.crystals ?? 0));
        return reward == null
            ? Task.CompletedTask
            : present(rewardId, "featuredItem", "entryFeaturedItem", UniversalRewardRewardType.REWARD_FEATURED_ITEM);
    }
}
