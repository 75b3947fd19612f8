/*
 * Raises the version of a package that already has an entry in the assets configuration, and
 * overwrites its type and name. An unknown id, an undefined type or an empty name gives null
 * before anything is changed.
 */
using Newtonsoft.Json.Linq;
using Velmora.Game.Content.Configs;

namespace Velmora.Server.Commands.Content;

/// <summary>Tells of a new version of a package. Its files are already where games fetch them.</summary>
public sealed class UploadAsset : ConfigEdit
{
    private static readonly string[] _counts = ["aa", "da", "tb"];

    protected override string config => ConfigNames.ASSETS_CONFIG;

    protected override CommandReply? edit(CommandRequest request, JObject edited)
    {
        var (id, type, name) = (request.number("assetId"), request.number("type"), request.text("assetName"));
        if (mapOf(edited, "assets")[$"{id}"] is not JObject asset || !Enum.IsDefined((AssetTypes)type) || name == "")
            return null;
        (asset["t"], asset["n"], asset["v"]) = (type, name, (int)asset["v"]! + 1);
        // Without a metadata object the former "m" stays. With one it is built anew, and a count
        // that is missing or no integer becomes 0.
        if (request.data["metadata"] is JObject metadata)
            asset["m"] = new JObject(
                _counts.Select(count => new JProperty(count, metadata[count] is JValue { Type: JTokenType.Integer } value ? value : 0)));
        return CommandReply.success(new JObject { ["assetId"] = id, ["type"] = type });
    }
}
