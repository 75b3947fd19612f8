using System.Numerics;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Level.Tutorial.Mask;

/// <summary>Puts a mask together, one tile for each place of the field.</summary>
public interface ITintTileBuilder
{
    void addTile(int col, int row, TintCornerType cornerType);

    /// <summary>Begins a new mask that covers everything.</summary>
    /// <param name="dimentions">Columns and rows.</param>
    /// <param name="tileSize">The side of a tile.</param>
    /// <param name="position">The middle of the upper left tile.</param>
    void initialize(LevelSize dimentions, float tileSize, Vector3 position);

    /// <summary>Makes the tiles, and four large pieces around the field.</summary>
    void create(SceneObject holder);
}
