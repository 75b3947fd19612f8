using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels;

/// <summary>Reads each level once. Its callers share the records and never change them.</summary>
public sealed class CachedLevelLoader(ILevelPersistenceManager levelPersistenceManager) : ILevelLoader
{
    private static readonly Shared<Dictionary<LevelID, LevelVO>> _levels = new(() => []);

    public LevelVO? load(LevelID levelId)
    {
        if (_levels.value.TryGetValue(levelId, out var known))
            return known;
        if (levelPersistenceManager.getLevel(levelId)?.data is not { } level)
            return null;
        _levels.value[levelId] = level;
        return level;
    }
}
