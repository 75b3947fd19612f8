using Velmora.Game.Core.Constants;

namespace Velmora.Game.Match3.Model;

/// <summary>The size of a field in columns and rows.</summary>
public readonly record struct LevelSize(int x, int y)
{
    public const int LEVEL_MAX_SIZE_X = ApplicationConstants.MAX_MAP_SIZE;

    /// <summary>The largest number of rows, whatever its name says.</summary>
    public const int LEVEL_MIN_SIZE_Y = ApplicationConstants.MAX_ROW_SIZE;

    /// <summary>The largest field there can be.</summary>
    public static LevelSize getMaxSizLevel() => new(LEVEL_MAX_SIZE_X, LEVEL_MIN_SIZE_Y);
}
