namespace Velmora.Game.Net.Transport;

/// <summary>Carries the error text of a command to the code that awaits its reply.</summary>
public sealed class ServerResponseException(string message) : Exception(message);
