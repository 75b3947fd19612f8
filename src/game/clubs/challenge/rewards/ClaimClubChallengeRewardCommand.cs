using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Challenge.Rewards;

/// <summary>Asks for what the challenge owes the player.</summary>
public sealed class ClaimClubChallengeRewardCommand(string deviceId)
    : SerializableServerCommand<ClaimClubChallengeRewardCommand.Response>(name, deviceId, countsOnce: true)
{
    public const string name = "claimClubChallengeReward";

    public sealed class Response : BaseResponse;
}
