using Velmora.Game.Core.Time;

namespace Velmora.Server.Commands.Accounts;

/// <summary>Moves a tester's first contact, so that today is the given day of play.</summary>
public sealed class SetFCD : ServerCommand
{
    private const int LAST_DAY = 10_000;

    public override bool isForTesters => true;

    public override CommandReply execute(CommandRequest request)
    {
        var daysBefore = Math.Clamp(request.number("fcd"), 1, LAST_DAY) - 1;
        var user = request.accounts.ensureUser(request.deviceId, request.now);
        request.accounts.setHistory(user.accountId, user.cohort, request.now - daysBefore * TimeUtils.SECONDS_IN_A_DAY);
        return CommandReply.success();
    }
}
