using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Content.Progress;

/// <summary>The popup with the loading progress bar. It has no hide animation: its button switches it off.</summary>
public sealed class ProgressScreen : UnclosablePopup
{
    public override void onCloseClicked()
    {
        playHiddingSoundEffect();
        closeDispatch();
        sceneObject.setActive(false);
    }
}
