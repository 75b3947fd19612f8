namespace Velmora.Game.Match3.Elements.Descriptions;

/// <summary>The blows that an element feels.</summary>
[Flags]
public enum HitKinds
{
    None = 0,

    /// <summary>A match or blast in its cell.</summary>
    Inside = 1,

    /// <summary>A match in a neighbouring cell.</summary>
    Beside = 2,

    /// <summary>The strongest blasts in a neighbouring cell.</summary>
    StrongBeside = 4,

    /// <summary>A key that comes to it.</summary>
    Key = 8,
}
