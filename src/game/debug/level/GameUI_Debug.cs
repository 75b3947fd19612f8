using Velmora.Game.Match3.Engine;
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Level;

/// <summary>The debug canvas over a level: a button that opens the row of its panels.</summary>
public sealed class GameUI_Debug : Component
{
    [Field] private SceneObject _showButton = null!;
    [Field] private GameUI_ButtonsPanel _buttonsPanel = null!;

    public void showHideButtons() => _buttonsPanel.sceneObject.setActive(!_buttonsPanel.sceneObject.activeSelf);

    protected override void onFrame()
    {
        // There is nothing to change while the field is being built, and nothing may lie over the popups of a win.
        var isPlayed = level is { isFullyGenerated: true, isWinPending: false, currentStatus: SessionStatus.PLAY };
        if (isPlayed == _showButton.activeSelf)
            return;
        _showButton.setActive(isPlayed);
        _buttonsPanel.closeAll();
    }
}
