using Velmora.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>How a toy from under the floor flies: its picture, how far it is turned, and how large it is at the end.</summary>
public readonly record struct StatueFlyData(Sprite? sprite, float rotation, float scale)
{
    private const string PICTURES = "Textures/GameField/Cells/Modifiers/FlyStatues/mod_51_";
    private const int SMALL = 2;

    /// <summary>Upright toys are turned until they lie like the icon.</summary>
    public static StatueFlyData find(List<GridPosition> cells)
    {
        var width = cells.Max(static cell => cell.x) - cells.Min(static cell => cell.x) + 1;
        var height = cells.Max(static cell => cell.y) - cells.Min(static cell => cell.y) + 1;
        return new StatueFlyData(Sprites.load($"{PICTURES}{width}{height}"), height > width ? -90 : 0, cells.Count == SMALL ? 0.7f : 0.4f);
    }
}
