namespace Velmora.Game.Debug.Shells;

/// <summary>Shows one of its panels, at first the first.</summary>
public sealed class EventDebugPanelTabsSwitcher : Component
{
    [Field] private List<SceneObject> _panels = [];

    public void ShowPanel(int index)
    {
        for (var i = 0; i < _panels.Count; i++)
            _panels[i].setActive(i == index);
    }

    protected override void onFirstFrame() => ShowPanel(0);
}
