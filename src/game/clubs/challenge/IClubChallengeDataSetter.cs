using Velmora.Game.Events.Framework;

namespace Velmora.Game.Clubs.Challenge;

/// <summary>Changes what is held of the club's challenge.</summary>
public interface IClubChallengeDataSetter : IEventDataSetter<ClubChallengeData>
{
    /// <summary>Gives a listed member their new score, and announces the same data again.</summary>
    void updatePlayerByPush(GetClubChallengeCommand.LeaderboardPlayerItem member);
}
