/*
 * Offers the star rush flows when the icon is pressed. The press builds a queue of flows with
 * their conditions and hands its start to the event boards, which decide whether the event may
 * open.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Rush.Flows;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Rush.Screens;

/// <summary>What a press on the race's icon leads to.</summary>
public sealed class StarRushEventIconContext : DataContext
{
    public const string NAME = "starRushEventIcon";

    private readonly IServiceLocator _serviceLocator;

    public StarRushEventIconContext(IServiceLocator serviceLocator)
    {
        _serviceLocator = serviceLocator;
        this["click"] = (Action)onIconClick;
    }

    public void onIconClick()
    {
        var flows = _serviceLocator.getService<EventFlowCatalogue>();
        // A queue gives its entries out in the order listed, so expiry comes ahead of the flows
        // that show the race. Loss, reward and progress cannot hold for the same data: progress
        // needs an unfinished race, and the other two differ by rewardIdToApply.
        var factory = new SequentialEventFlowFactory(new Queue<FlowEntry>(
        [
            flows.entry<StarRushExpireFlowCondition, StarRushAutoExpireFlow>(),
            flows.entry<StarRushJoinFlowCondition, StarRushJoinFlow>(),
            flows.entry<StarRushLoseFlowCondition, StarRushLoseFlow>(),
            flows.entry<StarRushRewardFlowCondition, StarRushRewardFlow>(),
            flows.entry<StarRushProgressFlowCondition, StarRushProgressFlow>(),
        ]));
        _serviceLocator.getService<EventBoards>().openIfFree(GameEventType.StarRush, () => factory.create().executeAsync());
    }
}
