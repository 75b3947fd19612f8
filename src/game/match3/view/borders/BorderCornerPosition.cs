namespace Velmora.Game.Match3.View.Borders;

/// <summary>The ends of the sides of a cell: the side first, then the end.</summary>
public enum BorderCornerPosition
{
    upRight = 0,
    upLeft = 1,
    downRight = 2,
    downLeft = 3,
    leftUp = 4,
    leftDown = 5,
    rightUp = 6,
    rightDown = 7,
}
