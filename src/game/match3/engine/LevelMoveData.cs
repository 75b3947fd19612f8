namespace Velmora.Game.Match3.Engine;

/// <summary>What happened to the spreading layers during one move.</summary>
public sealed class LevelMoveData
{
    public bool isWallpaperDamagedOnMove;

    /// <summary>The move has been counted by a spread of wallpaper.</summary>
    public bool isWallpaperSpawn;

    public bool isOilDamagedOnMove;

    /// <summary>The move has been counted by a spread of oil.</summary>
    public bool isOilSpawn;
}
