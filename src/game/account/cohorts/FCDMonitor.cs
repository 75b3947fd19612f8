using Velmora.Game.Account.Login;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Cohorts;

/// <inheritdoc cref="IFCDMonitor"/>
public sealed class FCDMonitor : IFCDMonitor, IDisposable
{
    private readonly ICommandReceiver _commandReceiver;
    private readonly ICommandSender _commandSender;
    private readonly IClientServerAPI _clientServerAPI;
    private readonly IDeviceIdentifierProvider _deviceIdentifierProvider;
    private readonly ResponseHandler _responseHandler = new();

    public FCDMonitor(
        ICommandReceiver commandReceiver,
        ICommandSender commandSender,
        IClientServerAPI clientServerAPI,
        IDeviceIdentifierProvider deviceIdentifierProvider)
    {
        _commandReceiver = commandReceiver;
        _commandSender = commandSender;
        _clientServerAPI = clientServerAPI;
        _deviceIdentifierProvider = deviceIdentifierProvider;
        _responseHandler.registerHandler(GetUserDataCommand.name, onUserData);
        _responseHandler.registerErrorHandler(GetUserDataCommand.name, static _ => { });
        _commandReceiver.addListener(FCDUpdatedCommand.name, onPush);
        _clientServerAPI.onGetFCD += update;
    }

    public event Action<int> onGetFCD = delegate { };

    public int currentFCD { get; private set; }

    public void Dispose()
    {
        _commandReceiver.removeListener(FCDUpdatedCommand.name, onPush);
        _clientServerAPI.onGetFCD -= update;
    }

    private void update(int fcd)
    {
        currentFCD = fcd;
        onGetFCD(fcd);
    }

    private void onPush(string text) => _commandSender.sendCommand(
        new GetUserDataCommand(_deviceIdentifierProvider.getDeviceId(), ApplicationVersion.text), _responseHandler);

    private void onUserData(string text)
    {
        if (JsonMapper.read<GetUserDataCommand.Response>(text).data is { } data)
            update(data.fcd);
    }
}
