namespace Velmora.Game.Net.Transport;

/// <summary>Sends commands to a server.</summary>
public interface ICommandSender
{
    /// <summary>Returns at once; the reply or an error reaches the handler later, on the main thread.</summary>
    void sendCommand(BaseServerCommand command, IResponseHandler responseHandler);
}
