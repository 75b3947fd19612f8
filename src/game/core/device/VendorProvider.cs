namespace Velmora.Game.Core.Device;

/// <summary>Names the store that installed the game; empty where there is none.</summary>
public static class VendorProvider
{
    public static string getInstallerPackageName() => "";
}
