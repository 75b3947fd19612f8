namespace Velmora.Game.Net.Screens;

/// <summary>Says that the game is looking for its server again.</summary>
public sealed class ReconnectionScreen : SilentScreen;
