using Velmora.Engine;
using Velmora.Game.Economy.Store;

namespace Velmora.Game.Ui.Popups;

/// <summary>A popup manager that also covers the scene while the player has to wait.</summary>
public class BasePopupManager : SimplePopupManager
{
    private const float kDelayToShowLoadinScreen = 0.3f;

    private LoadingScreen? _loadingScreen;
    private DelayedCall? _delayedCall;

    /// <summary>Shows the loading screen, unless the wait is over in a moment, or hides it.</summary>
    public void setupLoadingScreen(bool state)
    {
        _delayedCall?.cancel();
        if (!state)
            _loadingScreen?.sceneObject.setActive(false);
        else
            _delayedCall = World.current.delays.add(kDelayToShowLoadinScreen, true, () => _loadingScreen?.sceneObject.setActive(true));
    }

    public bool isActivePopups() => hasActivePopups;

    public void showErrorPopup(string errorText, ProductData? productData) => showPopup<ErrorPopup>()?.setText(errorText);

    protected override void onCreated()
    {
        base.onCreated();
        _loadingScreen = sceneObject.getInChildren<LoadingScreen>(includeInactive: true);
    }

    protected override void onDestroyed() => _delayedCall?.cancel();
}
