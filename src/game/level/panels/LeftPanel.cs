using System.Numerics;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;

namespace Velmora.Game.Level.Panels;

/// <summary>The panel with the goals of the level and the moves that are left.</summary>
public sealed class LeftPanel : Component
{
    [Field] private Label _movesLabel = null!;
    [Field] private Label? _levelLabel;
    [Field] private SceneObject? _levelBadge;
    [Field] private SidePanelsPositioning? _panelPositor;

    public SidePanelsPositioning panelPositor => _panelPositor ??= get<SidePanelsPositioning>()!;

    /// <summary>
    /// Whether it stands in front of what darkens the screen, since the player looks at
    /// the goals now. The badge above it makes room for the meters.
    /// </summary>
    public bool isLit
    {
        set
        {
            get<Canvas>()!.hasOwnOrder = value;
            _levelBadge?.setActive(!value);
        }
    }

    public void init() => _movesLabel.text = "0";

    /// <summary>Where the counter of moves is in the world.</summary>
    public Vector3 getLeftPanelMovesPosition() => _movesLabel.transform.position;

    public void setPanelAnchPositionAndView() => panelPositor.setPanelAnchPositionAndView();

    /// <summary>The number is taken once: the player moves on while the won level is still to be seen.</summary>
    protected override void onEnabled()
    {
        if (_levelLabel != null && GameSession.findService<ILevelProgression>() is { } levels)
            _levelLabel.text = levels.getLevelNumber().ToString();
    }
}
