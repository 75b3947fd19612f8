namespace Velmora.Game.Content.Packages;

/// <summary>How far one request for a package has come, from 0 to 1.</summary>
public sealed class AssetLoadingProgressInfo
{
    public float progress;
    public AssetProgressType progressType;
}
