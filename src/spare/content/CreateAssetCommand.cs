using Velmora.Game.Content.Configs;
using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Content;

/// <summary>Asks the server for the id of a new package, for the content tools.</summary>
public sealed class CreateAssetCommand(AssetTypes type, string assetName) : BaseServerCommand(name)
{
    public const string name = "createEmptyAsset";

    public AssetTypes type = type;
    public string assetName = assetName;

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
