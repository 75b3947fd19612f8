namespace Velmora.Game.Clubs.Challenge;

/// <summary>Knows whether the player has joined the present challenge.</summary>
public interface IClubChallengeJoinStatusProvider
{
    bool isJoined();
}
