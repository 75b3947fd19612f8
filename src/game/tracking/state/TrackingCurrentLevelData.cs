namespace Velmora.Game.Tracking.State;

/// <summary>A goal, and how much of it was left at the end.</summary>
public sealed class TrackingCurrentLevelData : TrackingInitialLevelData
{
    public int currentAmount;
}
