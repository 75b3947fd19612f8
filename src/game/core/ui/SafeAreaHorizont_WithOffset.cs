namespace Velmora.Game.Core.Ui;

/// <summary>Keeps a panel clear of what covers the screen at its edge, and some way further in.</summary>
public sealed class SafeAreaHorizont_WithOffset : SafeAreaHorizont
{
    [Field] private int offset;

    protected override float distanceFor(float indent) => indent + offset;
}
