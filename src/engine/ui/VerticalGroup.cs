namespace Velmora.Engine;

/// <summary>Lines its children up from top to bottom.</summary>
public sealed class VerticalGroup : LineGroup
{
    /// <inheritdoc/>
    protected override int mainAxis => 1;
}
