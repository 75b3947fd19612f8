using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels.Downloads;

/// <summary>Fetches single levels from the server.</summary>
public interface IAsyncLevelDownloader
{
    /// <summary>Ends with the id and version of the stored level, or with the reason why there is none.</summary>
    Task<LevelID> dowloadLevelAsync(int level);
}
