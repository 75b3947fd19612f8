using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;

namespace Velmora.Game.Clubs.Quest;

/// <inheritdoc/>
public sealed class ClubQuestJoinStatusProvider : IClubQuestJoinStatusProvider
{
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _progress = null!;
    [InjectFromServiceLocator] private readonly IClubQuestDataHolder _dataHolder = null!;

    public bool isJoined() => _dataHolder.getData() is { available: true } data && (data.hasActiveQuest() || data.hasRewardToClaim())
        && (data.activeQuestId == 0 || data.activeQuestId == _progress.player.clubQuestData.activeQuestId);
}
