namespace Velmora.Game.Events.Framework.Screens;

/// <summary>One row of a leaderboard, as the server sends it.</summary>
public class LeaderboardEntry
{
    public string? name;
    public int score;

    /// <summary>The player's own device id in their row; a public id in the others.</summary>
    public string? deviceId;

    public string? fbId;
    public int avatarId;
}
