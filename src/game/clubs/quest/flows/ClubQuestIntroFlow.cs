using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Clubs.Quest.Flows;

/// <summary>Explains the quest and leads to its page. It ends when the clubs' window next closes.</summary>
public sealed class ClubQuestIntroFlow : IEventFlow
{
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _progress = null!;
    [InjectFromServiceLocator] private readonly IEventsDataHolder _eventsDataHolder = null!;
    [InjectFromServiceLocator] private readonly IQuestInfoPopupApperanceController _info = null!;

    public void execute(Action next)
    {
        _info.subscribeOnJoinBtnPressed(onJoinPressed);
        _info.subscribeOnPopupClosed(next);
        _info.showPopup();
    }

    private void onJoinPressed()
    {
        _info.gotoClubQuest();
        _progress.player.clubQuestData.markIntroAsShown(_eventsDataHolder.getEventData(GameEventType.ClubQuest).id);
        _progress.saveSoon();
    }
}
