namespace Velmora.Game.Match3.View;

/// <summary>
/// What lies over what on the field, from back to front on the layer DEFAULT. Blockers and walls stand
/// on MiddleLayer above all of it, bursts on TopLayer, flying things on UI.
/// </summary>
public static class FieldOrder
{
    // Cells lie at 0.
    public const int STATUE = 1;
    public const int FLOOR = 2;

    /// <summary>What covers a piece, such as ice or a chain, lies above it, as its template says.</summary>
    public const int PIECE = 3;

    /// <summary>How much higher a piece lies while it passes over another.</summary>
    public const int RAISED = 100;
}
