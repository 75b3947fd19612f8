namespace Velmora.Game.Tracking.State;

/// <summary>A session as it stood at one moment.</summary>
public sealed record TrackingSessionData(
    DateTimeOffset startTime, DateTimeOffset endTime, float duration, int livesSpent, int maxLevelPerSession, int attemptsPerSession,
    int levelsCompleted, int coinsSpent, int sessionId, int lives, int levelsExit, int levelVersion, bool noLives = false) : ITrackingData;
