using Velmora.Server.Clubs.Runs;
using Velmora.Server.Events;

namespace Velmora.Server.Clubs.Quest;

/// <summary>Says how the quest stands. A player without a club learns that one is running, as an invitation.</summary>
public sealed class GetGroupQuestStatus : ClubEventCommand<ClubQuestRules>
{
    protected override CommandReply execute(PlayerEvents player, Entry? entry, ClubRun? run)
    {
        var status = new QuestReport(player, entry, run).describe();
        (status["isInGroup"], status["version"]) = (run != null || new Clubhouse(player.request).findOwn() != null, 1);
        return CommandReply.success(status);
    }
}
