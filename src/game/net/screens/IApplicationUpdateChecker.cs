namespace Velmora.Game.Net.Screens;

/// <summary>Knows whether the server still takes this build.</summary>
public interface IApplicationUpdateChecker
{
    /// <summary>Whether the player must update before they can play.</summary>
    bool needToUpdate { get; }
}
