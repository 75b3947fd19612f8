using Newtonsoft.Json;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Core.Device;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Core.Senders;

/// <summary>Leaves the club, and then asks for the live events again, since those of the club have gone with it.</summary>
public sealed class LeaveGroupSender(
    ICommandSender commandSender, IEventsStatusRequester eventsStatusRequester, IDeviceIdentifierProvider deviceIdentifierProvider,
    Func<int> getUroupId)
    : CommandSenderLogic(commandSender), ILeaveGroupSender
{
    public override void send(Action<string>? onSuccess, Action<string>? onError) => sendAndTell(onSuccess, onError).forget();

    public async Task<string> sendAsync()
    {
        var reply = await commandSender.sendCommandAsync(new LeaveGroupCommand(deviceIdentifierProvider.getDeviceId(), getUroupId()));
        await eventsStatusRequester.requestAsync();
        return reply;
    }

    private async Task sendAndTell(Action<string>? onSuccess, Action<string>? onError)
    {
        string reply;
        try
        {
            reply = await sendAsync();
        }
        catch (Exception error) when (error is ServerResponseException or JsonException)
        {
            onError?.Invoke(error.Message);
            return;
        }
        onSuccess?.Invoke(reply);
    }
}
