namespace Velmora.Engine;

/// <summary>Lines its children up from left to right.</summary>
public sealed class HorizontalGroup : LineGroup
{
    /// <inheritdoc/>
    protected override int mainAxis => 0;
}
