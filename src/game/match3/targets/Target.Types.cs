namespace Velmora.Game.Match3.Targets;

public sealed partial class Target
{
    /// <summary>The two kinds of goal.</summary>
    public enum Types
    {
        NONE = 0,
        COLLECT = 1,
        REMOVE = 2,
    }
}
