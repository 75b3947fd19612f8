using Velmora.Game.Core.Device;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Social;

/// <summary>Finds the ids of all players who share this one's account, its own among them.</summary>
public sealed class PlayerIdRequester
{
    private readonly ICommandSender _commandSender;
    private readonly IDeviceIdentifierProvider _deviceIdentifierProvider;
    private readonly ResponseHandler _responseHandler = new();
    private Action<(List<int> playerIds, List<string> shortPlayrIds)>? _complete;

    public PlayerIdRequester(ICommandSender commandSender, IDeviceIdentifierProvider deviceIdentifierProvider)
    {
        (_commandSender, _deviceIdentifierProvider) = (commandSender, deviceIdentifierProvider);
        _responseHandler.registerHandler(GetLinkedUsersCommand.name, onSuccess);
    }

    /// <summary>Only the latest caller is answered, and nobody when the request fails.</summary>
    public void getAllLinkedPlayerIds(Action<(List<int> playerIds, List<string> shortPlayrIds)> complete)
    {
        _complete = complete;
        _commandSender.sendCommand(new GetLinkedUsersCommand(_deviceIdentifierProvider.getDeviceId()), _responseHandler);
    }

    private void onSuccess(string text)
    {
        var linked = GetLinkedUsersCommand.deserialize(text).data;
        _complete?.Invoke((linked.userIds, linked.shortUserIds));
    }
}
