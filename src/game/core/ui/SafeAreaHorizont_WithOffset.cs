namespace Velmora.Game.Core.Ui;

/// <summary>The same, and some way more.</summary>
public sealed class SafeAreaHorizont_WithOffset : SafeAreaHorizont
{
    [Field] private int offset;

    protected override float distanceFor(float indent) => indent + offset;
}
