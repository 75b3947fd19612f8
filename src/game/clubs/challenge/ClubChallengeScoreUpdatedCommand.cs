using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Challenge;

/// <summary>The server says that a member of the player's club has won crowns.</summary>
public sealed class ClubChallengeScoreUpdatedCommand : BasePushCommand
{
    public const string NAME = "clubChallengeMemberScoreChanged";

    public Data? data;

    public sealed class Data
    {
        [OmitNull] public GetClubChallengeCommand.LeaderboardPlayerItem member = new();
    }
}
