using Velmora.Game.Account.Progress;

namespace Velmora.Game.Account.Login;

/// <inheritdoc cref="IProgressSelector"/>
/// <param name="showPopup">Shows both progresses and calls back with the choice.</param>
public sealed class ProgressSelector(Action<PlayerData, PlayerData, Action<bool>> showPopup) : IProgressSelector
{
    public Action<bool> onProgressSelected { get; set; } = _ => { };

    public void startProgressSelection(PlayerData localData, PlayerData remoteData) =>
        showPopup(localData, remoteData, remote => onProgressSelected(remote));
}
