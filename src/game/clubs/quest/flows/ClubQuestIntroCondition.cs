using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Clubs.Quest.Flows;

/// <summary>The base of the conditions that hold while there is a quest to look at, before its intro or after it.</summary>
public abstract class ClubQuestIntroCondition(bool isIntroShown) : IEventFlowCondition
{
    [InjectFromServiceLocator] protected readonly IEventsDataHolder _eventsDataHolder = null!;
    [InjectFromServiceLocator] protected readonly IClubQuestDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] protected readonly IPlayerPersistenceManager _progress = null!;

    public bool isActive() => _eventsDataHolder.getEventData(GameEventType.ClubQuest) is { available: true } status
        && (_dataHolder.getData().hasActiveQuest() || _dataHolder.getData().hasRewardToClaim())
        && _progress.player.clubQuestData.isIntroShown(status.id) == isIntroShown;
}
