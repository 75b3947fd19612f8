using Velmora.Game.Events.Framework;

namespace Velmora.Game.Clubs.Challenge;

/// <inheritdoc cref="IClubChallengeDataHolder"/>
public sealed class ClubChallengeDataHolder()
    : EventDataHolder<ClubChallengeData>(ClubChallengeData.Empty), IClubChallengeDataHolder, IClubChallengeDataSetter
{
    public void updatePlayerByPush(GetClubChallengeCommand.LeaderboardPlayerItem member)
    {
        if (getData().leaderboardPlayers.Find(one => one.playerId == member.playerId) is not { } listed)
            return;
        listed.score = member.score;
        setData(getData());
    }
}
