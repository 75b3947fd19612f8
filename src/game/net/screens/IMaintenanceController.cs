namespace Velmora.Game.Net.Screens;

/// <summary>Takes the player out of the game while the server is being worked on.</summary>
public interface IMaintenanceController;
