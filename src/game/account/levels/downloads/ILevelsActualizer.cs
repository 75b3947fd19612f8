using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels.Downloads;

/// <summary>Sees to it that a level is played in the version that the server has.</summary>
public interface ILevelsActualizer
{
    /// <summary>Ends when the level is current or its download has ended. It never fails: the level on this device stays.</summary>
    Task ensureLevelUpToDateAsync(LevelID levelId);

    /// <summary>Whether the server has said that it has no such level.</summary>
    bool isUnknown(int level);
}
