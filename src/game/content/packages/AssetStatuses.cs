namespace Velmora.Game.Content.Packages;

/// <summary>Whether a package can be used.</summary>
public enum AssetStatuses
{
    UNAVAILABLE = 1,
    LOADING = 2,
    READY = 3,
}
