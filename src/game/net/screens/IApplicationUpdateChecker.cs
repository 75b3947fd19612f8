namespace Velmora.Game.Net.Screens;

/// <summary>Knows whether this build has become too old to be played.</summary>
public interface IApplicationUpdateChecker
{
    /// <summary>What the server said last.</summary>
    bool needToUpdate { get; }
}
