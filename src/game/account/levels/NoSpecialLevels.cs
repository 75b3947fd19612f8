namespace Velmora.Game.Account.Levels;

/// <summary>Stands where no room has special levels: the current level is always the next in the sequence.</summary>
public sealed class NoSpecialLevels : ILevelProgressionSwitcher
{
    public void setSpecialLevel(int levelID) => Log.error($"[NoSpecialLevels] There is no special level {levelID}.");

    public void disableSpecialLevel()
    {
    }

    public bool isSpecial() => false;
}
