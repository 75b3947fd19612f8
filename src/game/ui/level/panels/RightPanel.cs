namespace Velmora.Game.Ui.Level.Panels;

/// <summary>The panel with the boosters that help during a level.</summary>
public sealed class RightPanel : Component
{
    [Field] private SidePanelsPositioning? _panelPositor;

    public SidePanelsPositioning panelPositor => _panelPositor ??= get<SidePanelsPositioning>()!;

    public void init()
    {
    }

    /// <summary>After the win no booster can be used.</summary>
    public void winFlowStarted()
    {
    }

    public void setPanelAnchPositionAndView() => panelPositor.setPanelAnchPositionAndView();
}
