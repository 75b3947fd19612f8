/*
 * Checks a level from the request and publishes it as a file of its own, named after its number.
 * Bad numbers, the forAB flag, a missing description or an unplayable one give INVALID_DATA; a
 * refused publish gives ACTION_IS_NOT_AVAILABLE.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Model;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Commands.Content;

/// <summary>Takes a level from a tester, for every game to play.</summary>
public sealed class UploadLevel : ServerCommand
{
    public override bool needsToken => true;

    public override bool isForTesters => true;

    public override CommandReply execute(CommandRequest request)
    {
        var (level, version) = (request.number("level"), request.number("version"));
        // There are no levels for some players alone.
        if (level < 1 || version < 0 || request.flag("forAB") || request.data["data"] is not JObject description
            || !isPlayable(description))
            return new CommandReply(StatusCode.INVALID_DATA);
        // The reply repeats this timestamp, so that the tester knows the one in the file.
        var file = new JObject { ["level"] = level, ["version"] = version, ["timestamp"] = request.now, ["data"] = description };
        return request.server.publish($"Levels/{level}.json", file)
            ? CommandReply.success(new JObject { ["timestamp"] = request.now })
            : new CommandReply(StatusCode.ACTION_IS_NOT_AVAILABLE);
    }

    /// <summary>
    /// LevelChecker tells of an unplayable level by throwing. Only the two exceptions caught here
    /// count as the level's fault and become false; others go on to the caller.
    /// </summary>
    private static bool isPlayable(JObject description)
    {
        try
        {
            LevelChecker.refuseUnplayable(JsonMapper.read<LevelVO>(description));
            return true;
        }
        catch (Exception error) when (error is JsonException or InvalidDataException)
        {
            Log.warning($"[{nameof(UploadLevel)}] {error.Message}");
            return false;
        }
    }
}
