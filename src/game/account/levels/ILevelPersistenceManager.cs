using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels;

/// <summary>The levels on this device.</summary>
public interface ILevelPersistenceManager
{
    /// <summary>Queues a level for writing and returns at once.</summary>
    void setLevel(LevelVO levelVO, LevelID levelId, int timestamp);

    void setLevel(LevelContainerVO levelContainer);

    /// <summary>The stored level, null when there is none.</summary>
    LevelContainerVO? getLevel(LevelID levelId);

    LevelContainerVO? getLevel(int levelId, int version);
}
