using Velmora.Game.Clubs.Challenge;
using Velmora.Game.Clubs.Challenge.Rewards;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Clubs.Quest;
using Velmora.Game.Clubs.Quest.Rewards;
using Velmora.Game.Content;
using Velmora.Game.Core.Json;
using Velmora.Game.Events;
using Velmora.Game.Match3.Model;
using Velmora.Spare.Clubs;
using Velmora.Tests.Server.Events;
using Xunit;
using ActionType = Velmora.Game.Clubs.Challenge.GetClubChallengeCommand.ActionType;
using Bird = Velmora.Game.Events.Birdie.GetBirdieBountyCommand.ActionType;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Tests.Server.Clubs;

public sealed class ClubEventServerTests : IDisposable
{
    private const int PLAY = 68;
    private const int ROUND = 73;

    private readonly EventServer _town =
        new("groups", "clubQuest", "clubChallenge", "clubChallange", "designersCup", "starRush", "starsEvent", "birdieBounty");
    private readonly Guest _ann;
    private readonly Guest _bob;

    public ClubEventServerTests()
    {
        _town.write("Configs/groups.json", File.ReadAllText(Path.Combine(BuiltInContent.root, "Data", "Configs", "groups.json")));
        _town.server.lookForNewContent();
        (_ann, _bob) = (new Guest(_town.server, "Ann"), new Guest(_town.server, "Bob"));
        _ann.list("getRecommendedGroups", 40);
        moveOn();
    }

    public void Dispose() => _town.Dispose();

    [Fact]
    public void neighboursDoTheirShareButNeverFinishTheQuest()
    {
        _ann.join(1);
        var progress = new List<int>();
        for (var hour = 0; hour < PLAY; hour += 4, _town.pass(4))
            progress.Add(quest(_ann).activeQuest.questProgression);

        var end = quest(_ann);
        Assert.Equal(progress.Order(), progress);
        Assert.InRange(end.activeQuest.maxQuestProgression - end.activeQuest.questProgression, 15, 28);
        Assert.True(end.activeQuest.questProgression > 60);
        Assert.Equal((0, false, 76 * 3600), (end.questCooldown, end.activeQuest.isQuestActive, end.timeToNextQuest));
        Assert.Equal(StatusCode.ACTION_IS_NOT_AVAILABLE, win(_ann));
        Assert.Equal(StatusCode.REWARD_IS_NOT_AVAILABLE, claimChest(_ann));
        _town.pass(ROUND - PLAY);
        Assert.Equal("available joined activated", _town.flags(_ann.deviceId, GameEventType.ClubChallenge));
    }

    [Fact]
    public void everyMemberTakesOneChestWhichWaitsEvenForOneWhoHasLeft()
    {
        _bob.join(_ann.found("Tea"));
        var club = _ann.club;
        Assert.Equal(StatusCode.REWARD_IS_NOT_AVAILABLE, claimChest(_ann));
        Assert.Equal(StatusCode.GROUP_NOT_FOUND, _ann.send(new GroupQuestUpdateCommand(_ann.deviceId, club.activeQuestId, 1, 1)));
        Assert.Equal(StatusCode.INVALID_DATA, win(_ann, -5));
        var repeated = new GroupQuestUpdateCommand(_ann.deviceId, club.activeQuestId, club.groupId, 1000);
        _ann.send(repeated);
        _ann.send(repeated);
        Assert.Equal((1, 1), (_bob.member("Ann").questProgression, quest(_bob).activeQuest.questProgression));
        // All steps of a minute are one piece of news.
        _town.pass(1 / 60.0);
        _town.server.lookAtWhatIsDue();
        Assert.Single(_bob.pushes(GroupUpdatedCommand.name));

        for (var i = 1; i < club.activeQuest.maxQuestProgression; i++)
            win(_ann);
        Assert.False(_bob.member("Ann").rewardReceived);
        Assert.Equal(StatusCode.SUCCESS, claimChest(_ann));
        Assert.True(_bob.member("Ann").rewardReceived);
        Assert.Equal(StatusCode.REWARD_IS_NOT_AVAILABLE, claimChest(_ann));

        _bob.send(new LeaveGroupCommand(_bob.deviceId, club.groupId));
        _town.pass(30 * 24);
        moveOn();
        // It keeps nobody from the other events, only from the next one of the clubs.
        Assert.Equal(("available", "", "available joined activated"), flagsOf(_bob));
        Assert.Equal(club.activeQuestId, (int)_town.status(_bob.deviceId, GameEventType.ClubQuest)["id"]!);
        Assert.Equal(StatusCode.SUCCESS, claimChest(_bob));
        Assert.Equal(StatusCode.REWARD_IS_NOT_AVAILABLE, claimChest(_bob));
        Assert.Equal(("available", "available", ""), flagsOf(_bob));
    }

    [Fact]
    public void whoeverBringsTheLastLevelHasTheChestAlsoWhenTheyLeaveAtOnce()
    {
        _bob.join(_ann.found("Tea"));
        var club = _ann.club;
        for (var i = 0; i < club.activeQuest.maxQuestProgression; i++)
            win(_ann);
        _ann.send(new LeaveGroupCommand(_ann.deviceId, club.groupId));
        Assert.Equal(StatusCode.SUCCESS, claimChest(_ann));
    }

    /// <summary>The host looks at the club's events while the player's game is still logging in.</summary>
    [Fact]
    public void theLastWinCountsAlsoWhenItIsToldAfterTheEnd()
    {
        _ann.join(1);
        quest(_ann);
        _town.pass(PLAY - 0.1);
        var (questId, goal) = (quest(_ann).activeQuestId, quest(_ann).activeQuest);
        for (var i = goal.questProgression + 1; i < goal.maxQuestProgression; i++)
            win(_ann);
        _town.pass(ROUND - PLAY);
        _town.server.lookAtWhatIsDue();
        _ann.ask(GroupQuestUpdateCommand.name,
            new { questId, groupId = 1, levelsCompleted = 1, secondsAgo = (ROUND - PLAY) * 3600, commandKey = "last" });
        Assert.Equal(StatusCode.SUCCESS, claimChest(_ann));
    }

    /// <summary>One member's game asks in the very moment in which a neighbour has won a level.</summary>
    [Fact]
    public void whatNeighboursBringIsToldToAllMembersWhoeverAsksFirst()
    {
        _ann.join(1);
        _bob.join(1);
        var before = quest(_ann).activeQuest.questProgression;
        _town.pass(12);
        var (told, progress) = (_bob.pushes(GroupUpdatedCommand.name).Count, quest(_ann).activeQuest.questProgression);
        Assert.True(progress > before);
        Assert.Equal(told + 1, _bob.pushes(GroupUpdatedCommand.name).Count);
    }

    /// <summary>Crowns from before the end count late too, until somebody of another club has been told of their gift.</summary>
    [Theory]
    [InlineData(false, 60), InlineData(true, 0)]
    public void aNamedGiftIsTakenFromNoClubByALateReport(bool isNamed, int crowns)
    {
        _town.pass(ROUND);
        moveOn();
        var (first, rival) = findRivals();
        for (var i = 0; i < 50; i++)
            challenge(first, ActionType.LevelWin);
        _town.pass(PLAY);
        if (isNamed)
            Assert.Equal(611, challenge(first).rewardToApply?.rewardId);
        for (var i = 0; i < 60; i++)
            rival.ask("getClubChallenge", new { action = (int)ActionType.LevelWin, levelComplexity = 1, secondsAgo = 10 * 3600 });
        Assert.Equal((crowns, isNamed ? 611 : 612), (challenge(rival).crowns, challenge(first).rewardToApply?.rewardId));
    }

    /// <summary>Two players whose clubs meet in the challenge, as only those with like chances do.</summary>
    private (Guest first, Guest second) findRivals()
    {
        var founders = new Dictionary<int, Guest>();
        while (true)
        {
            var guest = new Guest(_town.server, $"Guest{founders.Count}");
            guest.ask("getEventsStatus", new { currentLevel = EventServer.LEVEL });
            var id = guest.found("Nuts");
            if (challenge(guest).clubsLeaderboard.Find(club => founders.ContainsKey(club.clubID)) is { } met)
                return (founders[met.clubID], guest);
            founders.Add(id, guest);
        }
    }

    [Fact]
    public void membersSeeEachOthersStars()
    {
        _bob.join(_ann.found("Tea"));
        _ann.ask("getDesignersCupEvent", new { action = 1 });
        _ann.ask("getStarRushEvent", new { action = 4 });
        moveOn();
        for (var i = 0; i < 3; i++)
            _ann.ask("getStarEvent", new { action = 1, levels = new[] { new { level = i, status = 1 } } });
        Assert.Equal((3, 3), starsOfAnn());
        _town.pass(7 * 24);
        Assert.Equal((3, 0), starsOfAnn());

        (int total, int weekly) starsOfAnn() => (_bob.member("Ann").totalSEStars, _bob.member("Ann").weeklySEStars);
    }

    [Fact]
    public void membersSeeEachOthersPrizesOfTheBird()
    {
        _bob.join(_ann.found("Tea"));
        _ann.ask("getEventsStatus", new { currentLevel = EventServer.LEVEL, activate = new[] { (int)GameEventType.BirdieBounty } });
        for (var streak = 0; streak < 2; streak++)
        {
            foreach (var action in new[] { Bird.Status, Bird.Win, Bird.Win, Bird.Win, Bird.Win, Bird.Win, Bird.Claim, Bird.Claim })
                _ann.ask("getBirdieBounty", new { action = (int)action });
            _town.pass(3);
            _ann.ask("getBirdieBounty", new { action = (int)Bird.Restart });
        }
        Assert.Equal((2, 2), prizesOfAnn());
        _town.pass(7 * 24);
        Assert.Equal((2, 0), prizesOfAnn());

        (int total, int weekly) prizesOfAnn() => (_bob.member("Ann").totalEBPrizes, _bob.member("Ann").weeklyEBPrizes);
    }

    [Fact]
    public void clubsOfPlayersWithLikeChancesCompeteInOneLeague()
    {
        _town.pass(ROUND);
        var clubs = new Dictionary<int, (int score, List<int> league)>();
        foreach (var guest in Enumerable.Range(1, 8).Select(number => new Guest(_town.server, $"Guest{number}")).ToList())
        {
            guest.ask("getEventsStatus", new { currentLevel = EventServer.LEVEL });
            var id = guest.found("Club of " + guest.name);
            for (var wins = 0; wins < clubs.Count; wins++)
                challenge(guest, ActionType.LevelWin);
            var board = challenge(guest).clubsLeaderboard;
            Assert.All(board.Where(club => clubs.ContainsKey(club.clubID)), club => Assert.Equal(clubs[club.clubID].score, club.score));
            clubs[id] = (clubs.Count, board.ConvertAll(static club => club.clubID));
        }
        Assert.InRange(clubs.Values.Max(club => club.league.Count(clubs.ContainsKey)), 2, 8);
    }

    [Fact]
    public void onlyATesterMovesTheirQuestOnInTime()
    {
        var tester = new Guest(_town.server, "Tess", deviceId: "tester");
        tester.ask("getEventsStatus", new { currentLevel = EventServer.LEVEL });
        _bob.join(tester.found("Tea"));
        foreach (var (guest, secondsGone) in new[] { (_bob, 0), (tester, 3600) })
        {
            var before = quest(guest).questCooldown;
            guest.ask("getGroupQuestStatus", new { debugTimeRewind = 3600 });
            Assert.Equal(secondsGone, before - quest(guest).questCooldown);
        }
        tester.ask("getGroupQuestStatus", new { debugTimeRewind = PLAY * 3600 });
        Assert.Equal((false, true), (quest(tester).activeQuest.isQuestActive, quest(_bob).activeQuest.isQuestActive));
    }

    [Fact]
    public void whatIsBroughtStaysWithTheClubAndWhoComesAfterTheEndGetsNothing()
    {
        var id = _ann.found("Tea");
        var goal = quest(_ann).activeQuest.maxQuestProgression;
        _town.pass(20);
        var before = quest(_ann).activeQuest.questProgression;
        _ann.send(new KickGroupMemberCommand(_ann.club.members.MaxBy(static member => member.questProgression)!.deviceId, id));
        Assert.True(before > 0);
        Assert.Equal(before, quest(_ann).activeQuest.questProgression);

        for (var i = before; i < goal; i++)
            win(_ann);
        _town.pass(PLAY - 19);
        _bob.join(id);
        Assert.Equal((true, false), (quest(_ann).activeQuest.readyToClaimReward, quest(_bob).activeQuest.readyToClaimReward));
    }

    [Theory]
    [InlineData(0, false, false)]
    [InlineData(8, false, false)]
    [InlineData(46, true, true)]
    public void theChallengeIsWonByPlayingMoreThanUsual(int wins, bool hasGift, bool hasBonus)
    {
        _town.pass(ROUND);
        moveOn(level: 124);
        _ann.join(2);
        for (var i = 0; i < wins; i++)
            challenge(_ann, ActionType.LevelWin);
        Assert.Null(challenge(_ann).rewardToApply);
        _bob.join(2);
        challenge(_bob, ActionType.LevelWin);
        _town.pass(PLAY);

        var end = challenge(_ann, ActionType.LevelWin);
        Assert.Equal((wins, 10), (end.crowns, end.clubsLeaderboard.DistinctBy(static club => club.clubID).Count()));
        Assert.Equal(end.myClubLeaderboard.Sum(static member => member.score),
            end.clubsLeaderboard.Single(static club => club.clubID == 2).score);
        Assert.Equal((hasGift, hasBonus), (end.rewardToApply?.rewardId > 0, end.rewardToApply?.contributorBonus > 0));
        Assert.Equal((hasGift, false), (challenge(_bob).rewardToApply?.rewardId > 0, challenge(_bob).rewardToApply?.contributorBonus > 0));
        Assert.Equal(hasGift, _ann.send(new ClaimClubChallengeRewardCommand(_ann.deviceId)) == StatusCode.SUCCESS);
        Assert.Equal(StatusCode.REWARD_IS_NOT_AVAILABLE, _ann.send(new ClaimClubChallengeRewardCommand(_ann.deviceId)));
    }

    [Fact]
    public void harderLevelsBringMoreCrowns()
    {
        _town.pass(ROUND);
        moveOn();
        _ann.found("Tea");
        var crowns = Enum.GetValues<LevelComplexity>().Select(complexity =>
        {
            _ann.send(new GetClubChallengeCommand(_ann.deviceId, 40, ActionType.LevelWin, complexity));
            return challenge(_ann).crowns;
        });
        Assert.Equal([1, 2, 4, 7], crowns);
    }

    [Fact]
    public void membersHearOfEachOthersCrownsWithoutLearningADeviceId()
    {
        _town.pass(ROUND);
        moveOn();
        Assert.Equal(StatusCode.USER_NOT_JOINED,
            _ann.send(new GetClubChallengeCommand(_ann.deviceId, 40, ActionType.LevelWin, LevelComplexity.EASY)));
        _bob.join(_ann.found("Tea"));
        _ann.send(new GetClubChallengeCommand(_ann.deviceId, 40, ActionType.LevelWin, LevelComplexity.HARD));

        var pushed =
            JsonMapper.read<ClubChallengeScoreUpdatedCommand>(_bob.pushes(ClubChallengeScoreUpdatedCommand.NAME).Single()).data!.member;
        Assert.Equal(("Ann", 2), (challenge(_bob).myClubLeaderboard.Single(row => row.playerId == pushed.playerId).name, pushed.score));
        Assert.DoesNotContain(_bob.heard, text => text.Contains(_ann.deviceId));
    }

    private (string cup, string challenge, string quest) flagsOf(Guest guest) => (_town.flags(guest.deviceId, GameEventType.DesignersCup),
        _town.flags(guest.deviceId, GameEventType.ClubChallenge), _town.flags(guest.deviceId, GameEventType.ClubQuest));

    private static GetGroupQuestStatusCommand.Response.Data quest(Guest guest) =>
        JsonMapper.read<GetGroupQuestStatusCommand.Response>(guest.ask("getGroupQuestStatus")).data!;

    private static GetClubChallengeCommand.Response.Data challenge(Guest guest, ActionType action = ActionType.Status) =>
        JsonMapper.read<GetClubChallengeCommand.Response>(
            guest.ask("getClubChallenge", new { action = (int)action, levelComplexity = 1 })).data;

    private static StatusCode win(Guest guest, int levels = 1) =>
        guest.club is var club
            ? guest.send(new GroupQuestUpdateCommand(guest.deviceId, club.activeQuestId, club.groupId, levels))
            : default;

    private static StatusCode claimChest(Guest guest) =>
        guest.send(new ClaimQuestRewardCommand(guest.deviceId, quest(guest).activeQuestId, guest.club.groupId));

    private void moveOn(int level = EventServer.LEVEL)
    {
        foreach (var guest in new[] { _ann, _bob })
            guest.ask("getEventsStatus", new { currentLevel = level });
    }
}
