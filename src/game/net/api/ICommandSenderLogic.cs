namespace Velmora.Game.Net.Api;

/// <summary>Sends one certain command, again and again.</summary>
public interface ICommandSenderLogic
{
    void send(Action<string>? onSuccess, Action<string>? onError);
}
