namespace Velmora.Game.Net.Screens;

/// <summary>Sends the game's log to the server when the server asks for it.</summary>
public interface IApplicationLogsSender;
