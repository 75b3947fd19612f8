using Velmora.Game.Match3.Model;

namespace Velmora.Spare.Content;

/// <summary>Fetches single levels for tools that work with callbacks.</summary>
public interface ILevelDownloader
{
    /// <summary>Calls exactly one of the two.</summary>
    void dowloadLevel(int level, Action<LevelID> complete, Action<string> error);
}
