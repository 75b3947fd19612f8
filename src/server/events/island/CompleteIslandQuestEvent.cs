using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Events.Island;

/// <summary>Ends a quest that is won, lost or out of time for the player, and answers with what it hands over.</summary>
public sealed class CompleteIslandQuestEvent : EventCommand<IslandQuestRules>
{
    protected override CommandReply execute(CommandRequest request, Entry entry)
    {
        if (!rules.isOnQuest(entry) || !rules.hasEnded(entry))
            return new CommandReply(StatusCode.REWARD_IS_NOT_AVAILABLE);
        var reward = rules.rewardOf(entry);
        rules.complete(entry);
        return CommandReply.success(reward);
    }
}
