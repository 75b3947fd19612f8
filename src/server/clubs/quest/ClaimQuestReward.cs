using Newtonsoft.Json.Linq;
using Velmora.Server.Clubs.Runs;
using Velmora.Server.Events;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Clubs.Quest;

/// <summary>Hands over the team chest, once in an edition, whichever clubs the player has been in.</summary>
public sealed class ClaimQuestReward : ClubEventCommand<ClubQuestRules>
{
    protected override CommandReply execute(PlayerEvents player, Entry? entry, ClubRun? run)
    {
        if (entry is not { rewardId: not 0, isClosed: false } || entry.editionId != player.request.number("questId"))
            return new CommandReply(StatusCode.REWARD_IS_NOT_AVAILABLE);
        entry.close();
        return CommandReply.success(new JObject { ["rewardId"] = entry.rewardId });
    }
}
