using Velmora.Game.App.Contexts;
using Velmora.Game.Clubs.Challenge.Flows;
using Velmora.Game.Clubs.Challenge.Screens;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Testers;
using static Velmora.Game.Clubs.Challenge.GetClubChallengeCommand;

namespace Velmora.Game.Clubs.Challenge;

/// <summary>The testers' screen of the clubs' challenge.</summary>
public sealed class ClubChallengeDebugContext : BaseEventDebugContext
{
    public const string NAME = "clubChallengeDebug";

    [InjectFromServiceLocator] private readonly IClubChallengeDataRequester _ccDataRequester = null!;
    [InjectFromServiceLocator] private readonly IClubChallengeDataHolder _ccDataHolder = null!;
    [InjectFromServiceLocator] private readonly IGroupMemberInfoProvider _memberInfoProvider = null!;

    private int _clubScore;

    public ClubChallengeDebugContext()
        : base(NAME, GameFeatures.CLUB_CHALLANGE, GameEventType.ClubChallenge, ClubChallengeIconContext.NAME + ".clicked") => addJoin();

    protected override int cooldown => data.cooldown;

    protected override int level => getUserPlaceAndScore(data.leaderboardPlayers).score;

    private ClubChallengeData data => _ccDataHolder.getData();

    private int clubId => _memberInfoProvider.getGroupInfo().groupId;

    protected override string describe()
    {
        _clubScore = data.leaderboardClubs.Find(club => club.clubID == clubId)?.score ?? _clubScore;
        return !data.available
            ? "Not available"
            : clubId < 1 ? "Available, need reset and join" : $"ACTIVE\nScore: {level}\nClub Score: {_clubScore}";
    }

    protected override bool isEventUnlocked() => featureStatusProvider.isClubChallengeUnlocked();

    protected override async Task<bool> request(bool isWin, int debugTimeRewind)
    {
        _ccDataRequester.setStartLevelComplexity();
        return (await _ccDataRequester.requestAsync(isWin ? ActionType.LevelWin : ActionType.Status)).available;
    }

    protected override string getLogValueForMilestone(IEventFlow activeFlow) =>
        activeFlow is ClubChallengeClaimRewardFlow ? LogItem.MILESTONE : "";
}
