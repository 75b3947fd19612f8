using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Clubs.Quest.Flows;

/// <summary>Whether the player has yet to hear that their club fell short. Between quests there is none that could have failed.</summary>
public sealed class ClubQuestExpiredWithNoRewardsFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IClubQuestDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _progress = null!;

    public bool isActive() => !_progress.player.clubQuestData.finishedPopupShown
        && _dataHolder.getData() is { isInGroup: true, activeQuestId: > 0 } data && data.isQuestFailed();
}
