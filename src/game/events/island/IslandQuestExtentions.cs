/*
 * Converts the quest's state, rewards and request kinds for the timers, the reward manager and the
 * requester, without changing what it is given.
 */
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Island;

/// <summary>Turns what the quest knows into what others need.</summary>
public static class IslandQuestExtentions
{
    public static IEventExpiratonDataProvider asExpirationData(this IslandQuestData state) =>
        new EventExpirationDataProvider(state.cooldown);

    public static IEventExpiratonDataProvider timeToStart(this IslandQuestData state) =>
        new EventExpirationDataProvider(state.timeToNextEvent);

    /// <summary>
    /// Gliders go to preLevelBooster3 and rockets to preLevelBooster1, so 1 glider and 2 rockets
    /// must not be swapped on the way.
    /// </summary>
    public static RewardsConfig.RewardItem asRewardItem(this GetIslandQuestEventCommand.RewardToApply reward) =>
        new() { crystals = reward.crystals, preLevelBooster3 = reward.gliders, preLevelBooster1 = reward.rockets };

    /// <summary>
    /// IslandQuestCompleter skips the payment when this is true. A further kind of reward has to be
    /// added here too, or a reply holding only that would go unpaid.
    /// </summary>
    public static bool isNothing(this GetIslandQuestEventCommand.RewardToApply reward) => reward is { crystals: 0, gliders: 0, rockets: 0 };

    /// <summary>
    /// No request kind leads to Join: whatever isn't WIN or LOSE becomes Status, so a refresh can't
    /// enter the player into a quest.
    /// </summary>
    public static GetIslandQuestEventCommand.ActionType asIslandQuestEventType(this EventsDataUpdater.RequestType request) => request switch
    {
        EventsDataUpdater.RequestType.WIN => GetIslandQuestEventCommand.ActionType.Win,
        EventsDataUpdater.RequestType.LOSE => GetIslandQuestEventCommand.ActionType.Lose,
        _ => GetIslandQuestEventCommand.ActionType.Status,
    };
}
