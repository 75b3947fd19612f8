namespace Velmora.Game.Clubs.Quest.Flows;

/// <summary>Shows the popup that explains the quest. Each listener is called once.</summary>
public interface IQuestInfoPopupApperanceController
{
    void showPopup();

    /// <summary>Hears the next closing of the clubs' window, to which the popup leads.</summary>
    void subscribeOnPopupClosed(Action action);

    void subscribeOnJoinBtnPressed(Action action);

    void gotoClubQuest();
}
