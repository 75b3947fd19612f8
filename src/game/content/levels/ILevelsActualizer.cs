namespace Velmora.Game.Content.Levels;

/// <summary>Sees to it that a level is played in the version that the server has.</summary>
public interface ILevelsActualizer
{
    /// <summary>Ends when the level is current or its download has ended. It never fails: the level on this device stays.</summary>
    Task ensureLevelUpToDateAsync(LevelID levelId);

    /// <summary>Whether the server has said that it has no such level.</summary>
    bool isUnknown(int level);
}
