/*
 * Wraps another ICommandSender, which initialize must supply before commands are passed on. Each
 * command takes one of three ways: recorded, answered from _responses, or forwarded untouched.
 * Recording puts a handler of its own between the real sender and the caller, so the caller still
 * gets every reply and error.
 */
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Time;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Debug.Requests;

/// <summary>Stands before the real sender: it writes the server's replies into files, or answers chosen commands itself.</summary>
public sealed class DebugCommandSender : DataAsset, ICommandSender
{
    public const string kCommandSenderPath = ApplicationConstants.DATA_ASSETS_FOLDER + "Debug/DebugCommandSender";

    /// <summary>
    /// In seconds. A prepared reply comes through the delays, so the caller's handler does not run
    /// inside sendCommand.
    /// </summary>
    private const float REPLY_DELAY = 0.01f;

    [Field] private List<CommmandResponsePair> _responses = [];
    [Field] private bool _recordResponses;

    private ICommandSender _commandSender = null!;

    public static DebugCommandSender? getInstance() => Resources.load<DebugCommandSender>(kCommandSenderPath);

    public void initialize(ICommandSender commandSender) => _commandSender = commandSender;

    public void sendCommand(BaseServerCommand command, IResponseHandler responseHandler)
    {
        var commandName = command.getCommandName();
        // Recording goes first: while it is on, prepared responses are not used, so the files hold
        // what the server said. Otherwise the first pair with exactly this command name wins.
        if (_recordResponses)
            _commandSender.sendCommand(command, record(commandName, responseHandler));
        else if (_responses.Find(pair => pair.command == commandName) is { } canned)
            World.current.delays.add(REPLY_DELAY, true, () => responseHandler.handleResponse(commandName, canned.response));
        else
            _commandSender.sendCommand(command, responseHandler);
    }

    private static ResponseHandler record(string commandName, IResponseHandler caller)
    {
        var recorder = new ResponseHandler();
        recorder.registerErrorHandler(commandName, error => caller.handleError(commandName, error));
        recorder.registerHandler(commandName, text =>
        {
            // Without a cache folder nothing is written, and the reply is only passed on.
            if (World.current.options.cacheFolder is { } cache)
            {
                var folder = Directory.CreateDirectory(Path.Combine(cache, "DebugResponses")).FullName;
                // Name and timestamp make up the file name, so a later reply with the same two
                // overwrites the earlier one.
                File.WriteAllText(Path.Combine(folder, $"{commandName}_{TimeUtils.getUnixTimestamp()}.json"), text);
            }
            caller.handleResponse(commandName, text);
        });
        return recorder;
    }

    /// <summary>A command, and the reply that it gets.</summary>
    public sealed class CommmandResponsePair
    {
        [Field] public string command = "";
        [Field] public string response = "";
    }
}
