using Velmora.Game.Account.Levels;
using Velmora.Game.Economy.Rewards.Chest;
using Velmora.Game.Events.Framework.Progression;
using Velmora.Game.Events.Framework.Selection;

namespace Velmora.Game.Events.Framework.Moments;

/// <summary>
/// Which flows may run at each moment of play, in their order: those of the events,
/// each from its profile, and a few that belong to none.
/// </summary>
public static class EventFlowLists
{
    private static readonly EventFlowPlace[] _general =
    [
        new(typeof(OneShotLevelRewardFlowCondition), typeof(OneShotLevelRewardFlow)) { afterWin = 10 },
        new(typeof(EventsProgressFlowCondition), typeof(EventsProgressFlow)) { backAfterWin = 10, canWait = false },
        new(typeof(AllLevelsWonFlowCondition), typeof(AllLevelsWonFlow)) { firstRoom = 0, backAfterWin = 15, canWait = false },
        new(typeof(KeyChestRewardCollectionFlowCondition), typeof(KeyChestRewardCollectionFlow)) { backAfterWin = 140, canWait = false },
        new(typeof(NewEventFlowCondition), typeof(NewEventFlow)) { firstRoom = 1000, backAfterWin = 1000 },
        new(typeof(EventsProgressEndFlowCondition), typeof(EventsProgressEndFlow)) { backAfterWin = int.MaxValue, canWait = false },
    ];

    public static EventFlowPlace[] getPreLevelSceneEventFlows() => list(static flow => flow.beforeLevel);

    public static EventFlowPlace[] getPostRoomSceneLoadedEventFlows() => getPreLevelSceneEventFlows();

    public static EventFlowPlace[] getPostWinEventFlows() => list(static flow => flow.afterWin);

    public static EventFlowPlace[] get1stTimeRoomLoadFlows() => list(static flow => flow.firstRoom);

    public static EventFlowPlace[] getPostLoseEventFlows() => list(static flow => flow.afterLoss);

    public static EventFlowPlace[] getReturningRoomAfterWinFlow() => list(static flow => flow.backAfterWin);

    /// <summary>For testers.</summary>
    public static EventFlowPlace[] getGlobalPostWinFlows() => list(static flow => flow.tested);

    private static EventFlowPlace[] list(Func<EventFlowPlace, int?> getPlace) =>
        [.. LiveEvents.profiles.SelectMany(static one => one.flows)
            .Concat(_general).Where(flow => getPlace(flow) != null).OrderBy(getPlace)];
}
