namespace Velmora.Game.Clubs.Quest;

/// <summary>Knows whether the player takes part in the club's present quest.</summary>
public interface IClubQuestJoinStatusProvider
{
    bool isJoined();
}
