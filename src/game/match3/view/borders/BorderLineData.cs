using System.Numerics;

namespace Velmora.Game.Match3.View.Borders;

/// <summary>How a piece of the frame lies on its cell: turned by degrees, and where.</summary>
public readonly record struct BorderLineData(Vector3 eulerAngles, Vector3 localPosition)
{
    public BorderLineData(float x, float y, float angle) : this(new Vector3(0, 0, angle), new Vector3(x, y, 0))
    {
    }
}
