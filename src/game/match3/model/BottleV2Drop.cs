namespace Velmora.Game.Match3.Model;

/// <summary>One thing that a gift bottle releases.</summary>
public sealed class BottleV2Drop : IEquatable<BottleV2Drop>
{
    public int dropIndex;
    public int bonusType;
    public int gemColor;
    public int entityModifiers;
    public int entityTypes;
    public int fallCount;
    public int gradation;

    /// <summary>Forgets what is released, and keeps which release it is and how it falls.</summary>
    public void clear()
    {
        bonusType = 0;
        gemColor = 0;
        entityModifiers = 0;
        entityTypes = 0;
    }

    /// <summary>How a drop falls makes no difference.</summary>
    public bool Equals(BottleV2Drop? other) =>
        other != null && dropIndex == other.dropIndex && bonusType == other.bonusType && gemColor == other.gemColor
        && entityModifiers == other.entityModifiers && entityTypes == other.entityTypes;

    public override bool Equals(object? obj) => Equals(obj as BottleV2Drop);

    // The members are data that may change, so only what names the release goes into the hash.
    public override int GetHashCode() => dropIndex;
}
