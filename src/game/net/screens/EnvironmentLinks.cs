using Velmora.Engine;

namespace Velmora.Game.Net.Screens;

/// <summary>The addresses of the game's own back end. They are settings of the running game; an empty one is not in use.</summary>
public static class EnvironmentLinks
{
    private static readonly Shared<string> _cdn = new(() => "");

    /// <summary>The content delivery network: a web address, or a folder on this machine.</summary>
    public static string CDN
    {
        get => _cdn.value;
        set => _cdn.value = value;
    }
}
