namespace Velmora.Server.Commands.Accounts;

/// <summary>Moves a tester into a cohort; 0 is none.</summary>
public sealed class SetCohort : ServerCommand
{
    public override bool isForTesters => true;

    public override CommandReply execute(CommandRequest request)
    {
        request.accounts.ensureUser(request.deviceId, request.now);
        request.accounts.setCohort(request.deviceId, Math.Max(0, request.number("cohort")));
        return CommandReply.success();
    }
}
