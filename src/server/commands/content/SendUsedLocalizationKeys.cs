using Newtonsoft.Json.Linq;

namespace Velmora.Server.Commands.Content;

/// <summary>Notes which texts of a category the game still uses. The others stay, since older games may show them.</summary>
public sealed class SendUsedLocalizationKeys : ServerCommand
{
    public override bool isForTesters => true;

    public override CommandReply execute(CommandRequest request)
    {
        var category = request.text("category");
        request.database.run("UPDATE text_key SET is_used = 0 WHERE category = @0", category);
        foreach (var key in (request.data["usedKeys"] as JArray ?? []).OfType<JValue>().Where(static key => key.Type == JTokenType.String))
            request.database.run("UPDATE text_key SET is_used = 1 WHERE category = @0 AND key = @1", category, (string)key!);
        return CommandReply.success();
    }
}
