namespace Velmora.Game.Account.Login;

/// <summary>Copies only the wallet and the current room to the server.</summary>
public interface IProgressUpdater : IProgressUploader;
