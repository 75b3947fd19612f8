namespace Velmora.Game.Match3.Model;

/// <summary>A pair of whole numbers as level descriptions store it: a position or an extent in cells.</summary>
public sealed class SimpleVectorInt
{
    public int x;
    public int y;

    public SimpleVectorInt()
    {
    }

    public SimpleVectorInt(int x, int y)
    {
        this.x = x;
        this.y = y;
    }

    public GridPosition position => new(x, y);
}
