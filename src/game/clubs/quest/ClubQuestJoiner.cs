using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;

namespace Velmora.Game.Clubs.Quest;

/// <inheritdoc/>
public sealed class ClubQuestJoiner : IClubQuestJoiner
{
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _progress = null!;
    [InjectFromServiceLocator] private readonly IClubQuestDataHolder _dataHolder = null!;

    public event Action? onJoined;

    public void joinToEvent()
    {
        var data = _dataHolder.getData();
        _progress.player.clubQuestData.join(data.hasActiveQuest() ? data.activeQuestId : null);
        _progress.saveSoon();
        onJoined?.Invoke();
    }
}
