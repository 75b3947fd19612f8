using Velmora.Game.Account.Progress;

namespace Velmora.Game.Account.Login;

/// <summary>Lets the player choose between the progress of this device and that of the server.</summary>
public interface IProgressSelector
{
    /// <summary>Called with true when the player chose the server's progress.</summary>
    Action<bool> onProgressSelected { get; set; }

    void startProgressSelection(PlayerData localData, PlayerData remoteData);
}
