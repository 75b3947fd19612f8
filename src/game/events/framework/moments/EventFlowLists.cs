namespace Velmora.Game.Events.Framework.Moments;

/// <summary>Which flows may run at each moment of play, in their order. An event takes its places by having classes of these names.</summary>
public static class EventFlowLists
{
    public static FlowNames[] getPreLevelSceneEventFlows() => ["ClubQuestFinishedWithRewards", "ClubQuestMilestone"];

    public static FlowNames[] getPostRoomSceneLoadedEventFlows() => getPreLevelSceneEventFlows();

    public static FlowNames[] getPostWinEventFlows() => ["OneShotLevelReward"];

    public static FlowNames[] get1stTimeRoomLoadFlows() =>
    [
        ("SeahorseRaceExpire", "SeahorseRaceAutoExpire"),
        "StarRushLose",
        ("StarRushExpire", "StarRushAutoExpire"),
        "SeahorseRaceAllPrizesWon",
        "DesignersCupLose",
        "DesignersCupRewardCollection",
        "IslandQuestExpire",
        ("BirdieBountyRewardExpired", "BirdieBountyPenalty"),
    ];

    public static FlowNames[] getPostLoseEventFlows() =>
    [
        "ClubQuestExpiredWithNoRewards",
        ("StarRushExpire", "StarRushAutoExpire"),
        "StarRushLose",
        ("KittyRiseExpire", "KittyRiseAutoExpire"),
        "SeahorseRaceExpire",
        "SeahorseRaceAllPrizesWon",
        "DesignersCupLose",
        "DesignersCupRewardCollection",
        "KittyRisePenalty",
        "IslandQuestLose",
        ("BirdieBountyRewardExpired", "BirdieBountyPenalty"),
        "IslandQuestMilestone",
    ];

    public static FlowNames[] getReturningRoomAfterWinFlow() =>
    [
        "EventsProgress",
        "StarRushLose",
        ("StarRushExpire", "StarRushAutoExpire"),
        "KittyRiseRewardCollection",
        "StarsEventRewardCollection",
        ("ClubQuestIntroMilestone", "ClubQuestMilestoneIntro"),
        "ClubQuestMilestone",
        "DesignersCupLose",
        "IslandQuestExpire",
        "IslandQuestLose",
        "IslandQuestClaim",
        "DesignersCupRewardCollection",
        "SeahorseRaceRewardCollection",
        "KeyChestRewardCollection",
        "ClubQuestFinishedWithRewards",
        "ClubQuestExpiredWithNoRewards",
        ("KittyRiseExpire", "KittyRiseAutoExpire"),
        "KittyRiseComplete",
        "SeahorseRaceExpire",
        "SeahorseRaceAllPrizesWon",
        ("SeahorseRaceRestart", "SeahorseRaceJoin"),
        "StarRushReward",
        "BirdieBountyReward",
        ("BirdieBountyRewardExpired", "BirdieBountyPenalty"),
        "IslandQuestMilestone",
        "DesignersCupMilestoneIntro",
        "EventsProgressEnd",
    ];
}
