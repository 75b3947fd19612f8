using Velmora.Game.Level.Contexts;
using Velmora.Game.Ui.Binding;
using static Velmora.Game.Economy.Rewards.Lists.RewardContext;

namespace Velmora.Game.Economy.Rewards.Flights;

/// <summary>Moves fly to the level's counter.</summary>
public sealed class AdditionalMovesFLyingRewardType(RewardFlyHelper helper) : FlyingRewardType(
    RewardType.AdditionalMoves,
    static () => Model.instance.getContext<MoveCountPanelContext>(MoveCountPanelContext.NAME)?.getMovesPanelTransform?.Invoke())
{
    public override void setData() => helper.additionalMoves = true;
}
