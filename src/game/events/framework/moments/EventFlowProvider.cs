using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using static Velmora.Game.Events.GameEventType;

namespace Velmora.Game.Events.Framework.Moments;

/// <summary>The flows that a tester can play by hand: what follows a win, a loss or joining, for one event or for all.</summary>
public sealed class EventFlowProvider(IServiceLocator serviceLocator)
{
    public List<FlowEntry> getGlobalPostWinFlows() => list(
        "KittyRiseMilestoneIntro", "KittyRiseRewardCollection", "StarsEventMilestoneIntro", "StarsEventRewardCollection",
        ("ClubQuestIntroMilestone", "ClubQuestMilestoneIntro"), "ClubQuestMilestone", "DesignersCupMilestoneIntro", "DesignersCupRewardCollection",
        "SeahorseRaceRewardCollection", "StarsEventTimesUp", ("KittyRiseExpire", "KittyRiseAutoExpire"), "KittyRiseComplete", "SeahorseRaceExpire",
        "SeahorseRaceAllPrizesWon", "ClubChallengeClaimReward", "IslandQuestClaim");

    public List<FlowEntry> getPostWinFlowsFor(GameEventType eventType) => eventType switch
    {
        StarsEvent or StarsEventForBegginers => getStarsEventPostWinFlows(),
        ClubQuest => getClubQuestPostWinFlows(),
        DesignersCup => getDesignersCupPostWinFlows(),
        KittyRise => getKittyRisePostWinFlows(),
        ClubChallenge => getClubChallengePostWinFlows(),
        GameEventType.Seahorse => getSeahorsePostWinFlows(),
        IslandQuest => getIslandQuestPostWinFlows(),
        BirdieBounty => getBirdFeederPostWinFlows(),
        _ => [],
    };

    public List<FlowEntry> getPostLoseFlowsFor(GameEventType eventType) => eventType switch
    {
        KittyRise => getKittyRisePostLoseFlows(),
        IslandQuest => getIslandQuestPostLoseFlows(),
        StarRush => getStarRushPostLoseFlows(),
        BirdieBounty => getPostLoseBirdFeederEventFlows(),
        _ => unsupported(eventType),
    };

    public List<FlowEntry> getJoinsFlowsFor(GameEventType eventType) => eventType switch
    {
        ClubQuest => getJoinClubQuestEventFlows(),
        ClubChallenge => getJoinClubChallengeEventFlows(),
        GameEventType.Seahorse => getJoinSeahorseEventFlows(),
        IslandQuest => getJoinIslandQuestEventFlows(),
        StarRush => [],
        _ => unsupported(eventType),
    };

    public List<FlowEntry> getStarsEventPostWinFlows() => list("StarsEventMilestoneIntro", "StarsEventRewardCollection");

    public List<FlowEntry> getClubQuestPostWinFlows() => list(("ClubQuestIntroMilestone", "ClubQuestMilestoneIntro"), "ClubQuestMilestone");

    public List<FlowEntry> getDesignersCupPostWinFlows() => list("DesignersCupMilestoneIntro", "DesignersCupRewardCollection");

    public List<FlowEntry> getKittyRisePostWinFlows() =>
        list("KittyRiseMilestoneIntro", "KittyRiseRewardCollection", ("KittyRiseExpire", "KittyRiseAutoExpire"), "KittyRiseComplete");

    public List<FlowEntry> getClubChallengePostWinFlows() => list("ClubChallengeClaimReward");

    public List<FlowEntry> getSeahorsePostWinFlows() => list("SeahorseRaceRewardCollection", "SeahorseRaceExpire", "SeahorseRaceAllPrizesWon");

    public List<FlowEntry> getIslandQuestPostWinFlows() => list("IslandQuestExpire", "IslandQuestMilestone", "IslandQuestClaim");

    public List<FlowEntry> getBirdFeederPostWinFlows() => list(("BirdieBountyReward", "BirdieBountyMilestone"));

    public List<FlowEntry> getKittyRisePostLoseFlows() => list("KittyRisePenalty");

    public List<FlowEntry> getIslandQuestPostLoseFlows() => list("IslandQuestMilestone", "IslandQuestLose");

    public List<FlowEntry> getStarRushPostLoseFlows() => list("StarRushLose");

    public List<FlowEntry> getPostLoseBirdFeederEventFlows() => list(("BirdieBountyRewardExpired", "BirdieBountyPenalty"));

    public List<FlowEntry> getJoinClubQuestEventFlows() => list("ClubQuestIntro");

    public List<FlowEntry> getJoinClubChallengeEventFlows() => list(("ClubChallengeGroupIconJoin", "ClubChallengeJoin"));

    public List<FlowEntry> getJoinSeahorseEventFlows() =>
        list("SeahorseRaceJoin", "SeahorseRaceOpenLeaderboard", "SeahorseRaceExpire", "SeahorseRaceAllPrizesWon");

    public List<FlowEntry> getJoinIslandQuestEventFlows() => list("IslandQuestJoin");

    private static List<FlowEntry> unsupported(GameEventType eventType) => Enum.IsDefined(eventType) ? throw new NotImplementedException() : [];

    private List<FlowEntry> list(params FlowNames[] names) => serviceLocator.getService<EventFlowCatalogue>().entries(names);
}
