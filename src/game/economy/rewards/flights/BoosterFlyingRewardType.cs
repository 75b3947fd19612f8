using Velmora.Game.Rooms.Screens.Hud;
using static Velmora.Game.Economy.Rewards.Lists.RewardContext;

namespace Velmora.Game.Economy.Rewards.Flights;

/// <summary>A booster flies to the room's play button.</summary>
public sealed class BoosterFlyingRewardType(RewardFlyHelper helper, SceneUIContext? sceneUI)
    : FlyingRewardType(RewardType.Boosters, () => sceneUI?.getFakePlayButtonTransform())
{
    public override void setData() => helper.boosters = true;
}
