/*
 * Takes one reward from the generator that PlayerGenerator.find returns, unless it is still
 * cooling down, and stores the new count and ready time.
 */
using Velmora.Server.Neighbours;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Events.Generator;

/// <summary>Hands one reward of the generator over, and lets it cool down.</summary>
public sealed class ClaimGenerator : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        if (PlayerGenerator.find(request) is not { } generator)
            return PlayerGenerator.none;
        var now = WorldClock.now(request);
        if (now < generator.readyAt)
            return new CommandReply(StatusCode.REWARD_IS_NOT_AVAILABLE);
        var claimed = generator with
        {
            rewardsLeft = generator.rewardsLeft - 1,
            readyAt = now + request.server.calendar.readGenerator().cooldownMinutes * 60,
        };
        // At 0 rewards left, find passes over this row and the player's next generator takes its
        // turn. The reply comes from the copy, so the last claim still reports this one.
        request.database.run("UPDATE generator SET rewards_left = @0, ready_at = @1 WHERE id = @2", claimed.rewardsLeft,
            claimed.readyAt, claimed.id);
        return claimed.describe(request);
    }
}
