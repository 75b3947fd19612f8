using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Account.Login;

/// <inheritdoc cref="IProgressSelector"/>
/// <param name="getPopupManager">The popups of the current scene.</param>
public sealed class ProgressSelector(Func<IPopupManager> getPopupManager) : IProgressSelector
{
    public Action<bool> onProgressSelected { get; set; } = _ => { };

    public void startProgressSelection(PlayerData localData, PlayerData remoteData)
    {
        if (getPopupManager().showPopup<AccountConflictPopup>() is { } popup)
            popup.setupAccounConflictPopup(localData, remoteData, remote => onProgressSelected(remote));
        else
            // The login waits for the answer, so the question has to come up in the next scene at the latest.
            World.current.delays.add(1, true, () => startProgressSelection(localData, remoteData));
    }
}
