/*
 * Keeps status changes, keyed by message id, until the server accepts them. The constructor adopts
 * the stored dictionary, note records changes in it, save writes the file and send transmits what
 * is pending. A successful reply then removes the entries it confirms.
 */
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Files;
using Velmora.Game.Inbox.Messages;
using Velmora.Game.Inbox.Net;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Game.Inbox;

/// <summary>The changes of status that the server has not confirmed yet. They outlive the game.</summary>
public sealed class PendingStatuses
{
    private const string KEY = "InboxStatuses";

    private readonly ApplicationPersistence<Dictionary<string, InboxMessageStatuses>> _file;
    private readonly ICommandSender _commandSender;
    private readonly IDeviceIdentifierProvider _device;
    private readonly Dictionary<string, InboxMessageStatuses> _statusesToChange;

    public PendingStatuses(
        ApplicationPersistence<Dictionary<string, InboxMessageStatuses>> file, ICommandSender commandSender,
        IDeviceIdentifierProvider device)
    {
        (_file, _commandSender, _device) = (file, commandSender, device);
        // With nothing stored, the value is null and an empty dictionary takes its place.
        file.getValue(KEY, out var stored);
        _statusesToChange = stored ?? [];
        // This is the only setValue here, so later notes and removals can reach the file only
        // through this same dictionary object.
        file.setValue(KEY, _statusesToChange);
    }

    /// <summary>
    /// A later status replaces the earlier one: OPENED followed by DELETED sends only DELETED.
    /// </summary>
    public void note(string messageId, InboxMessageStatuses status) => _statusesToChange[messageId] = status;

    public void save() => _file.save();

    /// <summary>Sends all of them. One that has changed again by the time of the reply stays pending.</summary>
    public void send()
    {
        if (_statusesToChange.Count == 0)
            return;
        var command = new SetUserInboxStatusCommand(_device.getDeviceId(), _statusesToChange);
        _commandSender.send(command, confirm, static error => Log.info("[SetUserInboxStatusCommand] error:" + error));

        void confirm(string reply)
        {
            // On a refusal every entry stays, so the next send repeats it.
            if (SetUserInboxStatusCommand.deserialize(reply).status_code != StatusCode.SUCCESS)
                return;
            // The items are a copy made with the command, so entries can be removed from the
            // dictionary during this loop.
            foreach (var sent in command.items)
                if (_statusesToChange.GetValueOrDefault(sent.id) == sent.status)
                    _statusesToChange.Remove(sent.id);
        }
    }
}
