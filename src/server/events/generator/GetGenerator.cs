namespace Velmora.Server.Events.Generator;

/// <summary>Says how the player's generator stands.</summary>
public sealed class GetGenerator : ServerCommand
{
    public override CommandReply execute(CommandRequest request) =>
        PlayerGenerator.find(request)?.describe(request) ?? PlayerGenerator.none;
}
