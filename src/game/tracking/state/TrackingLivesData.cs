namespace Velmora.Game.Tracking.State;

/// <summary>The change of the lives that has not been reported yet.</summary>
public sealed class TrackingLivesData : ITrackingData
{
    public int livesSpent;
    public int livesRecovered;
    public int lives;

    public bool hasValuesToTrack() => livesSpent != 0 || livesRecovered != 0 || lives != 0;

    public void reset() => livesSpent = livesRecovered = lives = 0;
}
