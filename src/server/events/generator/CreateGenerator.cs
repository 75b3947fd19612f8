using Velmora.Game.Events.Generator;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Events.Generator;

/// <summary>
/// Gives the player a generator whose first reward is ready. Who has one is refused; but one that has been paid for, which
/// a "purchaseId" says, then waits until the other is used up.
/// </summary>
public sealed class CreateGenerator : ServerCommand
{
    private const int LONGEST_PURCHASE_ID = 200;

    public override CommandReply execute(CommandRequest request)
    {
        var (number, purchaseId) = (request.number("id"), request.text("purchaseId"));
        if (readPacks(request).ElementAtOrDefault(number - 1) is not { rewardsLimit: > 0 } pack || purchaseId.Length > LONGEST_PURCHASE_ID)
            return new CommandReply(StatusCode.INVALID_DATA);
        var running = PlayerGenerator.find(request);
        if (running == null || purchaseId != "")
            request.database.run("INSERT OR IGNORE INTO generator VALUES (NULL, @0, @1, @2, @3, @4, 0)",
                request.playerId, purchaseId == "" ? null : purchaseId, number, pack.rewardId, pack.rewardsLimit);
        return running == null && PlayerGenerator.find(request) is { } created
            ? created.describe(request)
            : new CommandReply(StatusCode.REWARD_IS_NOT_AVAILABLE);
    }

    private static List<GeneratorConfigItem> readPacks(CommandRequest request) =>
        request.content.findConfig<GeneratorConfig>()?.generators ?? [];
}
