using Velmora.Game.Net.Transport;

namespace Velmora.Game.Net.Api;

/// <summary>The base of those who send one certain command.</summary>
public abstract class CommandSenderLogic(ICommandSender commandSender) : ICommandSenderLogic
{
    protected ICommandSender commandSender { get; } = commandSender;

    public abstract void send(Action<string>? onSuccess, Action<string>? onError);
}
