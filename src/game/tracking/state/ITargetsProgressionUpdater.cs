namespace Velmora.Game.Tracking.State;

/// <summary>Notes how far the goals have come when a quarter, a half and three quarters of the moves are made.</summary>
public interface ITargetsProgressionUpdater
{
    void updateTargetsProgression(TrackingLevelData level);
}
