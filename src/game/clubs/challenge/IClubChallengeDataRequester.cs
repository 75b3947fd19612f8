namespace Velmora.Game.Clubs.Challenge;

/// <summary>Asks the server how the club's challenge stands, and tells it of won levels.</summary>
public interface IClubChallengeDataRequester
{
    /// <summary>Raised with the result of every request.</summary>
    event Action<ClubChallengeData> onDataReceived;

    /// <summary>Ends with <see cref="ClubChallengeData.Empty"/> where nothing can be asked, or there is no reply.</summary>
    /// <exception cref="InvalidOperationException">The level that was won is not known.</exception>
    Task<ClubChallengeData> requestAsync(GetClubChallengeCommand.ActionType action);

    /// <summary>Keeps a complexity for the report of the win, when a level starts.</summary>
    void setStartLevelComplexity();
}
