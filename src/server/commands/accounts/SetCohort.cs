namespace Velmora.Server.Commands.Accounts;

/// <summary>Moves a tester into a cohort; 0 is none.</summary>
public sealed class SetCohort : ServerCommand
{
    public override bool isForTesters => true;

    public override CommandReply execute(CommandRequest request)
    {
        var user = request.accounts.ensureUser(request.deviceId, request.now);
        request.accounts.setHistory(user.accountId, Math.Max(0, request.number("cohort")), user.firstSeen);
        return CommandReply.success();
    }
}
