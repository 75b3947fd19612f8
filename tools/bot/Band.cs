namespace Velmora.Tools.Bot;

/// <summary>How many of a hundred games a player should win on a kind of level.</summary>
/// <param name="aim">Where in the band a level is put when its moves are fitted.</param>
public sealed record Band(string name, int least, int aim, int most)
{
    /// <summary>The first levels, on which hardly anybody should fail.</summary>
    public static readonly Band first = new("first", 75, 85, 100) { player = PlayerKinds.Greedy };

    public static readonly Band early = new("early", 50, 68, 100) { player = PlayerKinds.Greedy };

    /// <summary>Looks hard, and is kind to a newcomer.</summary>
    public static readonly Band earlyHard = new("early hard", 30, 42, 60) { player = PlayerKinds.Greedy };

    public static readonly Band lesson = new("lesson", 95, 98, 100);
    public static readonly Band easy = new("easy", 85, 91, 97);
    public static readonly Band normal = new("normal", 60, 73, 85);
    public static readonly Band hard = new("hard", 30, 38, 45);
    public static readonly Band superHard = new("super-hard", 15, 20, 25);

    /// <summary>Whose games count. The greedy one plays much like a newcomer.</summary>
    public PlayerKinds player { get; init; } = PlayerKinds.Careful;

    public bool holds(double percent) => percent >= least && percent <= most;
}
