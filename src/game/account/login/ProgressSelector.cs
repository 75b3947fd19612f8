using Velmora.Game.Account.Progress;
using Velmora.Game.App.Scenes;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Account.Login;

/// <inheritdoc cref="IProgressSelector"/>
/// <param name="getPopupManager">The popups of the current scene.</param>
public sealed class ProgressSelector(Func<IPopupManager> getPopupManager) : IProgressSelector
{
    private const float SECONDS_BETWEEN_LOOKS = 1;

    public Action<bool> onProgressSelected { get; set; } = _ => { };

    public void startProgressSelection(PlayerData localData, PlayerData remoteData)
    {
        AccountConflictPopup? popup = null;
        var isAnswered = false;
        ask();

        // The login waits for the answer: where a scene has no popups, or went away with the question, the next one asks it.
        void ask()
        {
            if (isAnswered)
                return;
            // Behind curtains that close, the question would be seen for a moment and leave with its scene.
            var isSceneLeft =
                getPopupManager().getPopup<SceneTransitionScreen>(false) is { IsActiveOnScene: true, isShut: false, isHidingNow: false };
            if (!isSceneLeft && (!exists(popup) || !popup.IsActiveOnScene))
            {
                popup = getPopupManager().showPopup<AccountConflictPopup>();
                popup?.setupAccounConflictPopup(localData, remoteData, answer);
            }
            World.current.delays.add(SECONDS_BETWEEN_LOOKS, true, ask);
        }

        void answer(bool isRemote)
        {
            isAnswered = true;
            onProgressSelected(isRemote);
        }
    }
}
