namespace Velmora.Spare.Debug;

/// <summary>Opens and closes a panel, in the builds that stay with the team. No template has it today.</summary>
public sealed class DebugPanelButton : ShowDebugPanelButton
{
    [Field] private SceneObject? _debugPanel;

    public void onButtonClicked() => _debugPanel?.setActive(!_debugPanel.activeSelf);

    protected override void onFirstFrame()
    {
        _debugPanel?.setActive(false);
        base.onFirstFrame();
    }
}
