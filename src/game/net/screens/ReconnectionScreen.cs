namespace Velmora.Game.Net.Screens;

/// <summary>Says that the game is looking for its server again, and lets the player play on meanwhile.</summary>
public sealed class ReconnectionScreen : SilentScreen;
