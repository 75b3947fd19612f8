using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels;

/// <summary>Stores levels and says when they are written.</summary>
public interface IAsyncLevelPersistenceManager
{
    Task setLevelAsync(LevelVO levelVO, LevelID levelId, int timestamp);

    Task setLevelAsync(LevelContainerVO levelContainer);
}
