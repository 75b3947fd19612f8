using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Social.Facebook;

/// <summary>
/// Asks for the reward of the sign-in that has just been linked. It is refused to a player
/// who has had it, and for an account that has brought it.
/// </summary>
public sealed class ClaimSignInRewardCommand(string deviceId)
    : SerializableServerCommand<ClaimSignInRewardCommand.Response>(name, deviceId, countsOnce: true)
{
    public const string name = "claimSignInReward";

    public sealed class Response : BaseResponse;
}
