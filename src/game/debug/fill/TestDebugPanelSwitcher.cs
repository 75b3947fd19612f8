/*
 * Activates the panel at the current index, deactivates the others, and steps through the list in
 * a circle.
 */
namespace Velmora.Game.Debug.Fill;

/// <summary>Shows the pages about the refill one at a time.</summary>
public sealed class TestDebugPanelSwitcher : Component
{
    [Field] private List<SceneObject> _debugPanels = [];

    /// <summary>
    /// 1 shows the second panel first; with three panels the steps give 2, 0, 1.
    /// </summary>
    private int _currentPanelIndex = 1;

    public void SwitchPanels()
    {
        _currentPanelIndex = (_currentPanelIndex + 1) % _debugPanels.Count;
        apply();
    }

    protected override void onCreated() => apply();

    private void apply()
    {
        for (var i = 0; i < _debugPanels.Count; i++)
            _debugPanels[i].setActive(i == _currentPanelIndex);
    }
}
