using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Island;

/// <summary>Lets a tester begin the quest again.</summary>
public sealed class IslandQuestEventReseter
{
    [InjectFromServiceLocator] private readonly ICommandSender _commandSender = null!;
    [InjectFromServiceLocator] private readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _eventsStatusRequester = null!;
    [InjectFromServiceLocator] private readonly IIslandQuestDataSetter _dataSetter = null!;
    [InjectFromServiceLocator] private readonly IRewardPayer _payer = null!;

    public async Task reset()
    {
        await _commandSender.sendCommandAsync(new ResetIslandQuestEventCommand(_deviceIdentifierProvider.getDeviceId()));
        _dataSetter.setData(IslandQuestData.Empty);
        _payer.forget(IslandQuestCompleter.NOTES);
        await _eventsStatusRequester.requestAsync();
    }
}
