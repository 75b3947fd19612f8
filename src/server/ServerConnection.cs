namespace Velmora.Server;

/// <summary>A game that is connected at the moment.</summary>
/// <param name="deviceId">Whose game it is.</param>
/// <param name="push">Takes a message for the game; any thread may call it.</param>
public sealed record ServerConnection(string deviceId, Action<string> push);
