namespace Velmora.Game.Match3.Model;

/// <summary>The head of a stored level, read where only its version matters.</summary>
public sealed class LevelVersionContainerVO
{
    public int level;
    public int version;
    public int timestamp;
}
