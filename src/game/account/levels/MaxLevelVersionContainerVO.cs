namespace Velmora.Game.Account.Levels;

/// <summary>The last of the levels that ship with the game.</summary>
public sealed class MaxLevelVersionContainerVO
{
    public int level;
    public int version;
}
