namespace Velmora.Game.Tracking.State;

/// <summary>What the player has.</summary>
public sealed class TrackingUserData : ITrackingData
{
    public int fullCoins;
    public int lives;
    public int stars;
}
