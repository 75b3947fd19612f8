namespace Velmora.Game.Net.Screens;

/// <summary>Covers the game while its first connection does not come.</summary>
public interface IConnectionUnavailableScreenController;
