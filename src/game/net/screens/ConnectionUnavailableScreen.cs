namespace Velmora.Game.Net.Screens;

/// <summary>Says that the game is still waiting for its first connection.</summary>
public sealed class ConnectionUnavailableScreen : SilentScreen;
