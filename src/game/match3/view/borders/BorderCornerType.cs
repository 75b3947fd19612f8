namespace Velmora.Game.Match3.View.Borders;

/// <summary>The four pictures of which the frame of the field consists.</summary>
public enum BorderCornerType
{
    line = 0,
    flat = 1,
    inner = 2,
    outer = 3,
}
