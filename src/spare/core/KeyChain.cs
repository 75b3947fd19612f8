namespace Velmora.Spare.Core;

/// <summary>A store of secrets that outlives the game, where a device has one. A desktop has none: every value is empty.</summary>
public static class KeyChain
{
    public static string GetKeyChainValue(string key) => "";

    public static void SetKeyChainValue(string key, string value)
    {
    }

    public static void DeleteKeyChainValue(string key)
    {
    }
}
