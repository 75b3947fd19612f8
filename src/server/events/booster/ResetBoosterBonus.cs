namespace Velmora.Server.Events.Booster;

/// <summary>For a tester. The server keeps nothing of a player's booster bonus, so there is nothing to forget.</summary>
public sealed class ResetBoosterBonus : ServerCommand
{
    public override bool isForTesters => true;

    public override CommandReply execute(CommandRequest request) => CommandReply.success();
}
