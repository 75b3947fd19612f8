using Velmora.Game.Account.Levels.Downloads;

namespace Velmora.Game.Rooms.Screens.Special;

/// <summary>Fetches special levels ahead of their offer.</summary>
public interface ISpecialLevelsDownloader
{
    /// <summary>Fails when one of them does.</summary>
    Task loadLevels(IEnumerable<int> specialLevels, IAsyncLevelDownloader levelDownloader);
}
