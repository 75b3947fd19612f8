using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Clubs.Quest.Flows;

/// <summary>Whether the player has yet to hear that their club fell short, be it in the present quest or in one that ended while they were away.</summary>
public sealed class ClubQuestExpiredWithNoRewardsFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IClubQuestDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _progress = null!;

    public bool isActive() => _dataHolder.getData() is { isInGroup: true } data && data.findUntoldLoss(_progress.player.clubQuestData) != null;
}
