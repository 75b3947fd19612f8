using Newtonsoft.Json;

namespace Velmora.Game.Content.Configs;

/// <summary>How much there is to do in a room.</summary>
public sealed class AssetMetadata
{
    public int aa;
    public int da;
    public int tb;

    [JsonIgnore] public int animatedAssets => aa;

    [JsonIgnore] public int decorAssets => da;

    [JsonIgnore] public int totalBoxes => tb;
}
