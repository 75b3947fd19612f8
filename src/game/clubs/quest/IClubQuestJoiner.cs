namespace Velmora.Game.Clubs.Quest;

/// <summary>Notes in the save which quest the player takes part in. The server is not told.</summary>
public interface IClubQuestJoiner
{
    event Action onJoined;

    void joinToEvent();
}
