using System.Globalization;
using Newtonsoft.Json.Linq;
using Velmora.Game.Content.Configs;

namespace Velmora.Server.Commands.Content;

/// <summary>Gives a new package its id. No game fetches it before <see cref="UploadAsset"/> has told of its first version.</summary>
public sealed class CreateEmptyAsset : ConfigEdit
{
    protected override string config => ConfigNames.ASSETS_CONFIG;

    protected override CommandReply? edit(CommandRequest request, JObject edited)
    {
        var (type, name, assets) = (request.number("type"), request.text("assetName"), mapOf(edited, "assets"));
        if (!Enum.IsDefined((AssetTypes)type) || name == "")
            return null;
        var id = 1 + assets.Properties().Select(static asset => int.Parse(asset.Name, CultureInfo.InvariantCulture)).DefaultIfEmpty().Max();
        assets[$"{id}"] = new JObject { ["t"] = type, ["v"] = 0, ["n"] = name };
        return CommandReply.success(new JObject { ["assetId"] = id, ["type"] = type });
    }
}
