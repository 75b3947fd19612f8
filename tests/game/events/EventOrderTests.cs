using Velmora.Game.Events;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Xunit;
using static Velmora.Game.Events.GameEventType;

namespace Velmora.Tests.Game.Events;

/// <summary>
/// Each event says its own place. What comes of it, all together, is what players and the server are used to. Those that were
/// added later stand anywhere between.
/// </summary>
public sealed class EventOrderTests
{
    private const GameEventType LAST_OF_THE_FIRST = BirdieBounty;

    [Fact]
    public void requestsGiftsAndResetsKeepTheirOrder()
    {
        Assert.Equal([StarsEvent, StarsEventForBegginers, BirdieBounty, DesignersCup, ClubQuest, ClubChallenge, KittyRise, Seahorse,
            IslandQuest, StarRush], order(static places => places.refresh));
        Assert.Equal([BirdieBounty, KittyRise, IslandQuest, StarRush, Seahorse, DesignersCup], order(static places => places.report));
        Assert.Equal([BirdieBounty, KittyRise, StarsEventForBegginers, StarsEvent, ClubQuest, DesignersCup, Seahorse, StarRush],
            order(static places => places.gift));
        Assert.Equal([Seahorse, StarsEvent, KittyRise, DesignersCup, BirdieBounty, ClubQuest, ClubChallenge, IslandQuest, StarRush],
            order(static places => places.screen));
        Assert.Equal([StarRush, BirdieBounty, DesignersCup, IslandQuest, KittyRise, Seahorse], order(static places => places.reset));
    }

    [Fact]
    public void theFlowsOfEachMomentKeepTheirOrder()
    {
        Assert.Equal("ClubQuestFinishedWithRewards ClubQuestMilestone", names(EventFlowLists.getPreLevelSceneEventFlows()));
        Assert.Equal("ClubQuestFinishedWithRewards ClubQuestMilestone", names(EventFlowLists.getPostRoomSceneLoadedEventFlows()));
        Assert.Equal("OneShotLevelReward", names(EventFlowLists.getPostWinEventFlows()));
        Assert.Equal("AllLevelsWon SeahorseRaceExpire:SeahorseRaceAutoExpire StarRushLose StarRushExpire:StarRushAutoExpire SeahorseRaceAllPrizesWon DesignersCupLose "
            + "DesignersCupRewardCollection IslandQuestExpire BirdieBountyRewardExpired:BirdieBountyPenalty "
            + "KittyRiseExpire:KittyRiseAutoExpire ClubChallengeLost NewEvent",
            names(EventFlowLists.get1stTimeRoomLoadFlows()));
        Assert.Equal("ClubQuestExpiredWithNoRewards ClubChallengeLost StarRushExpire:StarRushAutoExpire StarRushLose KittyRiseExpire:KittyRiseAutoExpire SeahorseRaceExpire "
            + "SeahorseRaceAllPrizesWon DesignersCupLose DesignersCupRewardCollection KittyRisePenalty IslandQuestLose BirdieBountyRewardExpired:BirdieBountyPenalty "
            + "IslandQuestMilestone BirdieBountyStreakLost", names(EventFlowLists.getPostLoseEventFlows()));
        Assert.Equal("EventsProgress AllLevelsWon StarRushLose StarRushExpire:StarRushAutoExpire KittyRiseRewardCollection StarsEventRewardCollection "
            + "ClubQuestIntroMilestone:ClubQuestMilestoneIntro ClubQuestMilestone DesignersCupLose IslandQuestExpire IslandQuestLose IslandQuestClaim "
            + "DesignersCupRewardCollection SeahorseRaceRewardCollection KeyChestRewardCollection ClubQuestFinishedWithRewards ClubQuestExpiredWithNoRewards "
            + "ClubChallengeLost KittyRiseExpire:KittyRiseAutoExpire KittyRiseComplete SeahorseRaceExpire SeahorseRaceAllPrizesWon "
            + "SeahorseRaceNextInvitation:SeahorseRaceJoin StarRushReward BirdieBountyReward BirdieBountyRewardExpired:BirdieBountyPenalty IslandQuestMilestone DesignersCupMilestoneIntro NewEvent EventsProgressEnd",
            names(EventFlowLists.getReturningRoomAfterWinFlow()));
        Assert.Equal("KittyRiseMilestoneIntro KittyRiseRewardCollection StarsEventMilestoneIntro StarsEventRewardCollection ClubQuestIntroMilestone:ClubQuestMilestoneIntro "
            + "ClubQuestMilestone DesignersCupMilestoneIntro DesignersCupRewardCollection SeahorseRaceRewardCollection StarsEventTimesUp KittyRiseExpire:KittyRiseAutoExpire "
            + "KittyRiseComplete SeahorseRaceExpire SeahorseRaceAllPrizesWon ClubChallengeClaimReward IslandQuestClaim",
            names(EventFlowLists.getGlobalPostWinFlows()));
    }

    private static IEnumerable<GameEventType> order(Func<EventPlaces, int?> getPlace) =>
        LiveEvents.profiles.Where(one => one.type <= LAST_OF_THE_FIRST && getPlace(one.places) != null)
            .OrderBy(one => getPlace(one.places)).Select(static one => one.type);

    private static string names(IEnumerable<EventFlowPlace> flows) =>
        string.Join(
            ' ', flows.Except(LiveEvents.profiles.Where(static one => one.type > LAST_OF_THE_FIRST).SelectMany(static one => one.flows))
                .Select(static place =>
                    (condition: place.condition.Name.Replace("FlowCondition", ""), flow: place.flow.Name[..^"Flow".Length]) is var pair
                    && pair.condition == pair.flow
                        ? pair.flow : $"{pair.condition}:{pair.flow}"));
}
