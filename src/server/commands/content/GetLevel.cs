/*
 * Looks up one level by the request's "level" number and answers with its stored JSON, or with
 * DATA_NOT_FOUND when the content has none of that number.
 */
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Commands.Content;

/// <summary>Sends the newest version of a level.</summary>
public sealed class GetLevel : ServerCommand
{
    public override bool needsStore => false;

    public override CommandReply execute(CommandRequest request) =>
        request.content.findLevel(request.number("level")) is { } level
            ? CommandReply.success(level.json)
            : new CommandReply(StatusCode.DATA_NOT_FOUND);
}
