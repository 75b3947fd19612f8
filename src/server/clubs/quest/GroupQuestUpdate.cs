/*
 * Adds to the club's total once the edition, the club and the number of levels have passed their
 * checks, then tells the club. The base class settles the entry beforehand and saves the player
 * afterwards.
 */
using Newtonsoft.Json.Linq;
using Velmora.Server.Clubs.Runs;
using Velmora.Server.Events;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Clubs.Quest;

/// <summary>Counts a won level for the sender's club. Only a tester's report may stand for several.</summary>
public sealed class GroupQuestUpdate : ClubEventCommand<ClubQuestRules>
{
    private const int MOST_OF_A_TESTER = 1000;

    public override bool tellsOfLevel(CommandRequest request) => true;

    protected override CommandReply execute(PlayerEvents player, Entry? entry, ClubRun? run)
    {
        var request = player.request;
        if (entry is not { isOver: false } || entry.editionId != request.number("questId"))
            return new CommandReply(StatusCode.ACTION_IS_NOT_AVAILABLE);
        if (run == null || run.club.id != request.number("groupId"))
            return new CommandReply(StatusCode.GROUP_NOT_FOUND);
        if (request.number("levelsCompleted") is not (> 0 and var levels))
            return new CommandReply(StatusCode.INVALID_DATA);
        // A report of 5 adds 5 for a tester and 1 for anyone else.
        run.addOwn(Math.Min(levels, request.isTester ? MOST_OF_A_TESTER : 1));
        // The entry was settled before this level counted, so it is settled again to give the
        // chest with the very level that reaches the goal.
        if (run.isAtGoal)
            rules.settle(entry);
        rules.announce(request, run, [run.club.find(request.playerId)!], request.deviceId);
        return CommandReply.success(new JObject());
    }
}
