namespace Velmora.Game.Account.Levels;

/// <summary>Puts a special level in the place of the current one, until the player leaves it.</summary>
public interface ILevelProgressionSwitcher
{
    void setSpecialLevel(int levelID);

    void disableSpecialLevel();

    bool isSpecial();
}
