namespace Velmora.Game.Core.Ui;

/// <summary>The shape of the screen: that of a tablet, or that of a phone.</summary>
public enum AspectRatio
{
    SQUARE = 1,
    WIDE = 2,
}
