/*
 * Counts what happens between two moments, start and end. initialize opens the session and zeroes
 * the counters, the increment methods add to them, and updateEndTime moves the end on. getData
 * turns the present state into an immutable snapshot.
 */
using Newtonsoft.Json;
using Velmora.Game.Core.Time;

namespace Velmora.Game.Tracking.State;

/// <summary>One run of the game, from its first login on.</summary>
public sealed class TrackingSession
{
    /// <summary>In Unix seconds, like <see cref="end"/>.</summary>
    public long start;

    public long end;
    public float duration;
    public int livesSpent;

    /// <summary>The current level.</summary>
    public int maxLevelPerSession;

    public int attemptsPerSession;
    public int levelsCompleted;
    public int coinsSpent;
    public int lives;

    /// <summary>Levels that were left without an end.</summary>
    public int levelsExit;

    public int levelVersion;

    /// <summary>The number that the tracking server has given.</summary>
    [JsonIgnore] public int sessionId;

    [JsonIgnore] public Func<int>? getLives;

    public static DateTimeOffset UnixTimeStampToDateTime(long seconds) => DateTimeOffset.FromUnixTimeSeconds(seconds).ToLocalTime();

    /// <summary>
    /// The level, its version and sessionId survive a restart, as they are not reset here.
    /// </summary>
    public void initialize()
    {
        start = end = TimeUtils.getUnixTimestamp();
        duration = attemptsPerSession = levelsCompleted = coinsSpent = livesSpent = lives = levelsExit = 0;
        // Comes after the reset, which has just set lives to 0; the other way round the fresh
        // number would be lost.
        onChangeLives();
    }

    /// <summary>
    /// Without a source the last known number stays.
    /// </summary>
    public void onChangeLives() => lives = getLives?.Invoke() ?? lives;

    public void updateEndTime() => end = TimeUtils.getUnixTimestamp();

    /// <summary>
    /// The times are whole seconds, and the difference must be at least 2: 100 to 101 is no
    /// session, 100 to 102 is. Right after initialize it is false, until updateEndTime has moved
    /// the end.
    /// </summary>
    public bool hasSession() => end - start > 1;

    public void incrementLivesSpent(int count) => livesSpent += count;

    public void incrementAttempts(int count) => attemptsPerSession += count;

    public void incrementLevelsCompleted(int count) => levelsCompleted += count;

    /// <summary>
    /// Overwrites without comparing, so the value can also go down.
    /// </summary>
    public void setCurrentLevel(int levelId) => maxLevelPerSession = levelId;

    public void setCurrentLevelVersion(int version) => levelVersion = version;

    public TrackingSessionData getData() => new(UnixTimeStampToDateTime(start), UnixTimeStampToDateTime(end), duration, livesSpent,
        maxLevelPerSession, attemptsPerSession, levelsCompleted, coinsSpent, sessionId, lives, levelsExit, levelVersion);
}
