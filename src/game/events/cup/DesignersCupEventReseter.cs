using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Cup;

/// <summary>Lets a tester begin the cup again.</summary>
public sealed class DesignersCupEventReseter
{
    [InjectFromServiceLocator] private readonly ICommandSender _commandSender = null!;
    [InjectFromServiceLocator] private readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _eventsStatusRequester = null!;
    [InjectFromServiceLocator] private readonly IDesignersCupDataSetter _dataSetter = null!;
    [InjectFromServiceLocator] private readonly IDesignersCupRewardClaimer _claimer = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;

    public void reset() => resetAsync().forget();

    /// <returns>Whether the server has done it.</returns>
    public async Task<bool> resetAsync()
    {
        var reply = await _commandSender.sendCommandAsync(new ResetDesignersCupEventCommand(_deviceIdentifierProvider.getDeviceId()));
        await _eventsStatusRequester.requestAsync();
        _dataSetter.setData(DesignersCupData.Empty);
        _playerPersistenceManager.player.designersCup.clear();
        _claimer.forgetPayments();
        return ResetDesignersCupEventCommand.deserialize(reply).status_code == ClientServerAPICodes.StatusCode.SUCCESS;
    }
}
