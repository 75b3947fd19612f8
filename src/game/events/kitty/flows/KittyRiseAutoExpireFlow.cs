using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>Lets the server close a climb whose time is up. Nothing is shown.</summary>
public sealed class KittyRiseAutoExpireFlow : AsyncEventFlow
{
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _eventsStatusRequester = null!;
    [InjectFromServiceLocator] private readonly IKittyRiseDataRequester _requester = null!;

    protected override async Task run()
    {
        _playerPersistenceManager.player.kittyRiseSaveData.isEventOverPopupSeen = true;
        await _requester.requestAsync(GetKittyRiseCommand.ActionType.Status).patiently();
        await _eventsStatusRequester.requestAsync().patiently();
    }
}
