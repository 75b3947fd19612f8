namespace Velmora.Game.Clubs.Challenge;

/// <summary>Keeps what is held of the challenge current, and reports won levels.</summary>
public interface IClubChallengeDataUpdater
{
    /// <summary>Raised with every result, some twice; not for pushes.</summary>
    event Action<ClubChallengeData> onUpdated;

    void updateChallengeStatus();
}
