namespace Velmora.Game.Level.Panels;

/// <summary>Holds the side panels near the field, however wide the window is, so that the eye has all of them at once.</summary>
public sealed class PanelsBesideField : Component
{
    /// <summary>Fields narrower than this leave the panels where they are, in world units.</summary>
    [Field] private float _narrowestField;

    [Field] private LeftPanel _leftPanel = null!;
    [Field] private RightPanel _rightPanel = null!;

    /// <summary>Comes as near as a field allows, and answers from where to where there is room for it, in world units.</summary>
    /// <param name="fieldWidth">In world units, too.</param>
    public (float left, float right) embrace(float fieldWidth)
    {
        var screen = transform.parent!;
        var unit = screen.rect.width / screen.worldRect.width;
        var needed = Math.Max(fieldWidth, _narrowestField) * unit + _leftPanel.transform.rect.width + _rightPanel.transform.rect.width;
        transform.setSize(0, Math.Min(needed, screen.rect.width));
        _leftPanel.setPanelAnchPositionAndView();
        _rightPanel.setPanelAnchPositionAndView();
        var room = transform.worldRect;
        return (room.x + _leftPanel.panelPositor.sizeInPixels / unit, room.max.X - _rightPanel.panelPositor.sizeInPixels / unit);
    }
}
