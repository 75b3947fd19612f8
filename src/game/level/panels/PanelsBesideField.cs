namespace Velmora.Game.Level.Panels;

/// <summary>Holds the side panels near the field, however wide the window is, so that the eye has all of them at once.</summary>
public sealed class PanelsBesideField : Component
{
    /// <summary>Fields narrower than this leave the panels where they are, in world units.</summary>
    [Field] private float _narrowestField;

    [Field] private Transform _leftPanel = null!;
    [Field] private Transform _rightPanel = null!;

    /// <param name="fieldWidth">In world units.</param>
    public void embrace(float fieldWidth)
    {
        var screen = transform.parent!;
        var unit = screen.rect.width / screen.worldRect.width;
        var needed = Math.Max(fieldWidth, _narrowestField) * unit + _leftPanel.rect.width + _rightPanel.rect.width;
        transform.setSize(0, Math.Min(needed, screen.rect.width));
    }
}
