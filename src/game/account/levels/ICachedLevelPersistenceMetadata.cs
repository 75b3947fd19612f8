using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels;

/// <summary>Knows the downloaded levels.</summary>
public interface ICachedLevelPersistenceMetadata : ILevelPersistenceMetadata
{
    /// <summary>Another level is here, or another version of one.</summary>
    event Action onLevelStored;

    /// <summary>Takes note of a level that has been stored.</summary>
    void setLevel(LevelID level);
}
