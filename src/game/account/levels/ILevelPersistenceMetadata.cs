using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels;

/// <summary>Which levels there are on this device, without reading them.</summary>
public interface ILevelPersistenceMetadata
{
    List<int>? getLevelVersions(int levelId);

    /// <summary>The last level that can be played.</summary>
    LevelID getMaxLevel();

    /// <summary>The newest version of a level.</summary>
    int getMaxLevelVersion(int currentLevel);
}
