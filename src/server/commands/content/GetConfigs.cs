using Newtonsoft.Json.Linq;
using Velmora.Game.Content.Configs;

namespace Velmora.Server.Commands.Content;

/// <summary>Sends the configurations whose version differs from the one that the game holds.</summary>
public sealed class GetConfigs : ServerCommand
{
    public override bool needsStore => false;

    public override CommandReply execute(CommandRequest request)
    {
        var held = (request.data["configs"] as JArray ?? []).OfType<JObject>()
            .Where(config => config["name"] is JValue { Type: JTokenType.String })
            .GroupBy(config => (string)config["name"]!)
            .ToDictionary(group => group.Key, group => group.Last()["version"]);
        return CommandReply.success(new JObject
        {
            // Only testers ask for the cohorts, and then by name.
            ["configs"] = new JArray(request.content.configs
                .Where(config => config.name != ConfigNames.COHORTS_CONFIG || held.ContainsKey(config.name))
                .Where(config => !held.TryGetValue(config.name, out var version) || !JToken.DeepEquals(version, config.version))
                .Select(static config => config.json)),
            ["packVersion"] = request.content.packVersion,
        });
    }
}
