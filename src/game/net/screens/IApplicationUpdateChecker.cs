namespace Velmora.Game.Net.Screens;

/// <summary>Knows whether this build has become too old to be played.</summary>
public interface IApplicationUpdateChecker
{
    /// <summary>What the server said last.</summary>
    bool needToUpdate { get; }

    /// <summary>Set while a level is played. The popup waits for its end: it can't be closed, and to quit costs a life.</summary>
    bool isLevelPlayed { get; set; }
}
