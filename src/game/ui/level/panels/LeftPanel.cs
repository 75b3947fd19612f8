using System.Numerics;

namespace Velmora.Game.Ui.Level.Panels;

/// <summary>The panel with the goals of the level and the moves that are left.</summary>
public sealed class LeftPanel : Component
{
    [Field] private Label _movesLabel = null!;
    [Field] private SidePanelsPositioning? _panelPositor;

    public SidePanelsPositioning panelPositor => _panelPositor ??= get<SidePanelsPositioning>()!;

    public void init() => _movesLabel.text = "0";

    /// <summary>Where the counter of moves is in the world.</summary>
    public Vector3 getLeftPanelMovesPosition() => _movesLabel.transform.position;

    public void setPanelAnchPositionAndView() => panelPositor.setPanelAnchPositionAndView();
}
