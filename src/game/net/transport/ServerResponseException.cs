namespace Velmora.Game.Net.Transport;

/// <summary>Carries the error text of a command to the code that awaits its reply.</summary>
public sealed class ServerResponseException(string message, ClientServerAPICodes.StatusCode status = ClientServerAPICodes.StatusCode.NONE)
    : Exception(message)
{
    /// <summary>With what the server refused the command; NONE when there was no usable reply.</summary>
    public ClientServerAPICodes.StatusCode status { get; } = status;
}
