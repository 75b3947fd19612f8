namespace Velmora.Server.Commands.Accounts;

/// <summary>Gets an answer only with a valid token.</summary>
public sealed class CheckTokenValidity : ServerCommand
{
    public override bool needsToken => true;

    public override CommandReply execute(CommandRequest request) => CommandReply.success();
}
