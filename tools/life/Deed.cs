namespace Velmora.Tools.Life;

/// <summary>Something that a player did or got, with what it must change.</summary>
public sealed class Deed(string name)
{
    private readonly Dictionary<Good, int> _changes = [];

    public string name { get; } = name;

    public IReadOnlyDictionary<Good, int> changes => _changes;

    /// <summary>Whether it fills the lives up.</summary>
    public bool fillsLives { get; init; }

    /// <summary>Whether it is the win of a level.</summary>
    public bool isWin { get; init; }

    /// <summary>Whether it is the booster for a lesson, which each window gives to who has none.</summary>
    public bool isLesson { get; init; }

    public Deed with(Good good, int change)
    {
        if (change != 0)
            _changes[good] = _changes.GetValueOrDefault(good) + change;
        return this;
    }

    public override string ToString() => name;
}
