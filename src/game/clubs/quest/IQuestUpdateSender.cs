namespace Velmora.Game.Clubs.Quest;

/// <summary>Tells the server of each level won during the club's quest.</summary>
public interface IQuestUpdateSender
{
    /// <summary>Raised when a report has been sent, and again when it has been answered.</summary>
    event Action onUpdated;

    void updateQuest(int progression);

    bool isGroupMember();
}
