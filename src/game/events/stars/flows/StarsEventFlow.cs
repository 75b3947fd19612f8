using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Stars.Data;

namespace Velmora.Game.Events.Stars.Flows;

/// <summary>What the flows of the stars event work with.</summary>
public abstract class StarsEventFlow : AsyncEventFlow
{
    [InjectFromServiceLocator] protected readonly IStarsEventController _controller = null!;
    [InjectFromServiceLocator] protected readonly IStarsEventDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] protected readonly IPlayerPersistenceManager _playerPersistenceManager = null!;

    /// <summary>An intro that was closed unread comes again.</summary>
    protected async Task noteIfRead(Task<bool> intro)
    {
        if (!await intro)
            return;
        _playerPersistenceManager.player.starsEventData.introShown(_dataHolder.getData().getEventId(),
            _dataHolder.getData().getSubEventId());
        _playerPersistenceManager.saveSoon();
    }
}
