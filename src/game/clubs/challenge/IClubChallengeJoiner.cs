namespace Velmora.Game.Clubs.Challenge;

/// <summary>Notes in the save that the player has joined the present challenge. The server is not told.</summary>
public interface IClubChallengeJoiner
{
    event Action onJoined;

    void joinToEvent();
}
