using Velmora.Game.Content.Configs;
using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Content;

/// <summary>Describes a new version of a package to the server, for the content tools.</summary>
public sealed class UploadAssetCommand(int assetId, AssetTypes type, string assetName, AssetMetadata metadata)
    : BaseServerCommand(name)
{
    public const string name = "uploadAsset";

    public AssetTypes type = type;
    public int assetId = assetId;
    public string assetName = assetName;
    public AssetMetadata metadata = metadata;

    public sealed class Response : BaseResponse
    {
        public Data? data;
    }

    public sealed class Data
    {
        public int assetId;
        public AssetTypes type;
    }
}
