using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels.Downloads;

/// <summary>Lets others wait for levels. The end of the first download releases everybody, also when it failed.</summary>
public interface ILevelsMonitor
{
    void ensureLevelsUpdated(Action? onUpdate);

    /// <summary>Waits for one level, in whatever version.</summary>
    void ensureLevelUpdated(LevelID levelId, Action? onUpdate);
}
