namespace Velmora.Game.Content.Packages;

/// <summary>Where a package is being read from.</summary>
public enum AssetProgressType
{
    NONE = 0,
    EMBEDDED = 1,
    CACHED = 2,
    REMOTE = 3,
}
