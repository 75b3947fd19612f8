namespace Velmora.Game.Tracking.State;

/// <summary>How much fun the player found the last level.</summary>
public sealed class RateData : ITrackingData
{
    public int level;
    public int levelVersion;
    public int funLevel;
}
