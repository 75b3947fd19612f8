namespace Velmora.Game.Match3.View;

/// <summary>
/// What lies over what on the field, from back to front on the layer DEFAULT. Blockers and walls stand
/// on MiddleLayer above all of it, bursts on TopLayer, flying things on UI.
/// </summary>
public static class FieldOrder
{
    public const int CELL = 0;
    public const int STATUE = 1;
    public const int FLOOR = 2;
    public const int PIECE = 3;

    /// <summary>Covers lie on their piece, from here up: ice, the pane and the frame of a window, a chain.</summary>
    public const int COVER = 4;

    /// <summary>How much higher a piece lies while it passes over another.</summary>
    public const int RAISED = 100;
}
