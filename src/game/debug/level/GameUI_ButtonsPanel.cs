/*
 * Keeps at most one of four debug panels active. The buttons go through open, which activates the
 * chosen panel, deactivates the rest and then hides this row. GameUI_Debug brings the row back,
 * and calls closeAll when play starts or stops.
 */
using Velmora.Game.Events.Framework.Testers;

namespace Velmora.Game.Debug.Level;

/// <summary>The row that opens the debug panels of a level, one at a time.</summary>
public sealed class GameUI_ButtonsPanel : Component
{
    [Field] private SceneObject _levelDebugPanel = null!;
    [Field] private SceneObject _dataDebugPanel = null!;
    [Field] private SceneObject _gemsDebugPanel = null!;
    [Field] private SceneObject _fillDebugPanel = null!;

    public void gemsClicked() => open(_gemsDebugPanel);

    public void levelClicked() => open(_levelDebugPanel);

    public void dataClicked() => open(_dataDebugPanel);

    public void fillClicked() => open(_fillDebugPanel);

    public void eventRigClicked()
    {
        // Null equals none of the panels, so all four close.
        open(null);
        EventDebugPanel.find()?.show();
    }

    public void closeClicked() => sceneObject.setActive(false);

    public void closeAll() => open(null);

    private void open(SceneObject? chosen)
    {
        // A new panel must be listed here too, or it stays open when another is chosen.
        foreach (var panel in (ReadOnlySpan<SceneObject>)[_levelDebugPanel, _dataDebugPanel, _gemsDebugPanel, _fillDebugPanel])
            panel.setActive(panel == chosen);
        closeClicked();
    }
}
