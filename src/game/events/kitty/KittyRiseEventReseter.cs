using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Kitty;

/// <summary>Lets a tester begin the climb again.</summary>
public sealed class KittyRiseEventReseter
{
    [InjectFromServiceLocator] private readonly ICommandSender _commandSender = null!;
    [InjectFromServiceLocator] private readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _eventsStatusRequester = null!;
    [InjectFromServiceLocator] private readonly IKittyRiseDataSetter _dataSetter = null!;
    [InjectFromServiceLocator] private readonly KittyRiseGifts _gifts = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;

    /// <summary>Fails where the server refuses, and then forgets nothing.</summary>
    public async Task reset()
    {
        await _commandSender.askAsync(new ResetKittyRiseCommand(_deviceIdentifierProvider.getDeviceId()), ClientServerAPICodes.StatusCode.ACTION_IS_NOT_AVAILABLE);
        _playerPersistenceManager.player.kittyRiseSaveData.reset();
        _gifts.forget();
        _dataSetter.setData(KittyRiseData.Empty);
        await _eventsStatusRequester.requestAsync();
    }
}
