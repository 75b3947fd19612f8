using Velmora.Engine;
using Velmora.Game.Net.Transport;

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
        var responseHandler = new ResponseHandler();
        responseHandler.registerHandler(command.getCommandName(), text => reply.TrySetResult(text));
        responseHandler.registerErrorHandler(
            command.getCommandName(), error => reply.TrySetException(new ServerResponseException(error)));
        commandSender.sendCommand(command, responseHandler);
        return reply.Task;
    }

    /// <summary>A routine that sends a command and ends once it has been answered in any way.</summary>
    public static IEnumerator<Wait> sendCommandRoutine<T>(this ICommandSender commandSender, T command)
        where T : BaseServerCommand
    {
        yield return Wait.forTask(commandSender.sendCommandAsync(command));
    }
}
