using Velmora.Game.Content;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels;

/// <summary>Falls back on the copies that ship with the game where a level has not been downloaded.</summary>
/// <param name="path">The resource folder of the copies.</param>
/// <param name="downloaded">The levels that were downloaded.</param>
public sealed class EmbeddedLevelPersistenceManager(string path, ILevelPersistenceManager downloaded) : ILevelPersistenceManager
{
    public void setLevel(LevelVO levelVO, LevelID levelId, int timestamp) => downloaded.setLevel(levelVO, levelId, timestamp);

    public void setLevel(LevelContainerVO levelContainer) => downloaded.setLevel(levelContainer);

    public LevelContainerVO? getLevel(int levelId, int version) => getLevel(new LevelID(levelId, version));

    public LevelContainerVO? getLevel(LevelID levelId) => downloaded.getLevel(levelId)
        ?? (BuiltInContent.readText($"{path}/{levelId.id}") is { } text ? JsonMapper.read<LevelContainerVO>(text) : null);
}
