namespace Velmora.Game.Match3.Model;

/// <summary>One version of a level: its place in the level sequence, from 1, and the version of its description.</summary>
public sealed class LevelID(int id, int version) : IEquatable<LevelID>
{
    public readonly int id = id;
    public readonly int version = version;

    public LevelID() : this(0, 0)
    {
    }

    public static bool operator ==(LevelID? one, LevelID? other) => one is null ? other is null : one.Equals(other);

    public static bool operator !=(LevelID? one, LevelID? other) => !(one == other);

    public bool Equals(LevelID? other) => other is not null && id == other.id && version == other.version;

    public override bool Equals(object? other) => Equals(other as LevelID);

    public override int GetHashCode() => id ^ version;

    public override string ToString() => $"{id},{version}";
}
