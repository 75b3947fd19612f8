using Velmora.Game.Account.Levels;

namespace Velmora.Spare.Account;

/// <summary>Looks into the folder at every question: for tools that change levels while the game runs.</summary>
public sealed class EditorLevelPersistenceMetadata(string cachePath) : CachedLevelPersistenceMetadata(cachePath)
{
    public override List<int> getLevelVersions(int levelId) => findVersions(levelId);
}
