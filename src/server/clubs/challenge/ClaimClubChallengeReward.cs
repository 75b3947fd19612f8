/*
 * Lets a player collect what the club challenge owes them by closing their entry. The reply is
 * empty, as GetClubChallenge names the gift and the bonus.
 */
using Newtonsoft.Json.Linq;
using Velmora.Server.Clubs.Runs;
using Velmora.Server.Events;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Clubs.Challenge;

/// <summary>Hands over the gift and the bonus that the challenge owes, once.</summary>
public sealed class ClaimClubChallengeReward : ClubEventCommand<ClubChallengeRules>
{
    protected override CommandReply execute(PlayerEvents player, Entry? entry, ClubRun? run)
    {
        if (entry is not { rewardId: not 0, isClosed: false })
            return new CommandReply(StatusCode.REWARD_IS_NOT_AVAILABLE);
        // A closed entry fails the test above, so a second claim is refused.
        entry.close();
        return CommandReply.success(new JObject());
    }
}
