using Newtonsoft.Json.Linq;
using ActionType = Velmora.Game.Events.Birdie.GetBirdieBountyCommand.ActionType;

namespace Velmora.Server.Events.Birdie;

/// <summary>
/// Says how the streak stands, after doing what the action asks. The first status request enters a player who has picked it.
/// </summary>
public sealed class GetBirdieBounty : EventCommand<BirdieBountyRules>
{
    protected override IReadOnlyList<int> levelActions => [(int)ActionType.Win, (int)ActionType.Lose];

    protected override CommandReply execute(CommandRequest request, Entry entry)
    {
        Action<Entry>? act = (ActionType)request.number("action") switch
        {
            ActionType.Win => rules.win,
            ActionType.Lose => rules.lose,
            ActionType.Status => static one => one.join(),
            ActionType.Restart => rules.restart,
            ActionType.Complete => rules.complete,
            ActionType.Claim => rules.claim,
            _ => null,
        };
        act?.Invoke(entry);
        // With data, so that the game lets go of an edition that has ended.
        return entry is { isJoined: true, isClosed: false }
            ? CommandReply.success(describe(entry))
            : notAvailable with { data = new JObject { ["id"] = -1 } };
    }

    private static JObject describe(Entry entry) => new()
    {
        ["id"] = entry.editionId,
        ["cooldown"] = entry.secondsLeft,
        ["rewardCooldown"] = BirdieBountyRules.rewardSecondsLeft(entry),
        ["configRewardCooldown"] = entry.plan.read<BirdieBountyRules.Plan>().rewardSeconds,
        ["winsCount"] = entry.score,
        ["version"] = 1,
        ["claimed"] = BirdieBountyRules.isClaimed(entry),
    };
}
