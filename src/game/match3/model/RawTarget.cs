namespace Velmora.Game.Match3.Model;

/// <summary>One goal as a level description stores it.</summary>
public sealed class RawTarget
{
    /// <summary>1 collect, 2 remove.</summary>
    public int type;

    /// <summary>What is collected or removed.</summary>
    public int subtype;

    public int limit;

    /// <summary>How many ingredients of the kind the level may bring.</summary>
    public int posibleLevelCount;

    public int colorLimit;
}
