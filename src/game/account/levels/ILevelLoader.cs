using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels;

/// <summary>Reads level descriptions and keeps them in memory.</summary>
public interface ILevelLoader
{
    /// <summary>The description, the same record at every call; null when the level is not on this device.</summary>
    LevelVO? load(LevelID levelId);
}
