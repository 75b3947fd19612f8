using Newtonsoft.Json;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Game.Net.Api;

public static class CommandSenderExtentions
{
    /// <summary>
    /// Sends a command and ends with the text of its reply, whatever status that has. Without a usable reply it fails with a
    /// <see cref="ServerResponseException"/>.
    /// </summary>
    public static Task<string> sendCommandAsync<T>(this ICommandSender commandSender, T command) where T : BaseServerCommand
    {
        var reply = new TaskCompletionSource<string>();
        commandSender.send(command, text => reply.TrySetResult(text), error => reply.TrySetException(new ServerResponseException(error)));
        return reply.Task;
    }

    /// <summary>
    /// Sends a command and ends with its reply, when that has the status SUCCESS or one of <paramref name="alsoExpected"/>.
    /// Any other status, a reply that can't be read and none at all fail with a <see cref="ServerResponseException"/>.
    /// </summary>
    public static Task<TResponse> askAsync<TResponse>(
        this ICommandSender commandSender, SerializableServerCommand<TResponse> command, params StatusCode[] alsoExpected)
        where TResponse : BaseResponse => commandSender.askAsync<TResponse>((BaseServerCommand)command, alsoExpected);

    /// <summary>
    /// Sends a command that doesn't name the record of its reply, and ends with that reply, when it has the status SUCCESS or one of
    /// <paramref name="alsoExpected"/>. All else fails with a <see cref="ServerResponseException"/>.
    /// </summary>
    public static async Task<TResponse> askAsync<TResponse>(
        this ICommandSender commandSender, BaseServerCommand command, params StatusCode[] alsoExpected) where TResponse : BaseResponse
    {
        var text = await commandSender.sendCommandAsync(command);
        try
        {
            // A refusal need not have the shape of the reply.
            var status = JsonMapper.read<BaseResponse>(text).status_code;
            if (status != StatusCode.SUCCESS && !alsoExpected.Contains(status))
                throw new ServerResponseException($"Command [{command.getCommandName()}] was answered with {status}", status);
            return JsonMapper.read<TResponse>(text, new ConfigConverter());
        }
        catch (JsonException error)
        {
            throw new ServerResponseException($"The reply to [{command.getCommandName()}] can't be read: {error.Message}");
        }
    }

    /// <summary>Sends a command, and passes on the text of its reply, whatever status that has, or why there is none.</summary>
    public static void send(this ICommandSender commandSender, BaseServerCommand command, Action<string>? onReply, Action<string>? onError)
    {
        var responseHandler = new ResponseHandler();
        responseHandler.registerHandler(command.getCommandName(), text => onReply?.Invoke(text));
        responseHandler.registerErrorHandler(command.getCommandName(), error => onError?.Invoke(error));
        commandSender.sendCommand(command, responseHandler);
    }

    /// <summary>A routine that sends a command and ends once it has been answered in any way.</summary>
    public static IEnumerator<Wait> sendCommandRoutine<T>(this ICommandSender commandSender, T command)
        where T : BaseServerCommand
    {
        yield return Wait.forTask(commandSender.sendCommandAsync(command));
    }
}
