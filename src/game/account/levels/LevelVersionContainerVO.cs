namespace Velmora.Game.Account.Levels;

/// <summary>The part of a stored level that tells its version.</summary>
public sealed class LevelVersionContainerVO
{
    public int level;
    public int version;
    public int timestamp;
}
