namespace Velmora.Game.Match3.Matching.Patterns;

/// <summary>The shapes of real matches, built once at start-up and only read afterwards.</summary>
public static class PatternsOfCombinations
{
    [Memo] private static List<ICombinationPattern>? _patternsPool;

    /// <summary>The patterns in the order in which the comparer tries them.</summary>
    public static List<ICombinationPattern> patternsPool => _patternsPool ??= createPool();

    public static void initialize() => _patternsPool = createPool();

    /// <summary>Adds a ready pattern to the container.</summary>
    public static void createPattern<T>(List<ICombinationPattern> container) where T : ICombinationPattern, new()
    {
        var pattern = new T();
        pattern.initialize();
        container.Add(pattern);
    }

    private static List<ICombinationPattern> createPool()
    {
        var pool = new List<ICombinationPattern>();
        createPattern<Match3CombinationPattern>(pool);
        createPattern<RocketCombinationPattern>(pool);
        createPattern<RainbowCombinationPattern>(pool);
        createPattern<BombCombinationPattern>(pool);
        createPattern<JetCombinationPattern>(pool);
        return pool;
    }
}
