namespace Velmora.Game.Clubs.Quest;

/// <summary>Asks for the quest's status whenever it may have changed.</summary>
public interface IQuestStatusUpdater
{
    /// <summary>Raised with every status, some twice, and with <see cref="ClubQuestData.Empty"/> when its own request has failed.</summary>
    event Action<ClubQuestData> onUpdated;

    void updateQuestsStatus();
}
