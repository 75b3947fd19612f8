using Newtonsoft.Json;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Match3.Model;

/// <summary>A pair of whole numbers as level descriptions store it: a position or an extent in cells.</summary>
public sealed class SimpleVectorInt
{
    [JsonConverter(typeof(FloatToIntConverter))]
    public int x;

    [JsonConverter(typeof(FloatToIntConverter))]
    public int y;

    public SimpleVectorInt()
    {
    }

    public SimpleVectorInt(int x, int y)
    {
        this.x = x;
        this.y = y;
    }

    [JsonIgnore]
    public GridPosition position => new(x, y);
}
