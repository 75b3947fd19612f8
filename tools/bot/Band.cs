namespace Velmora.Tools.Bot;

/// <summary>How many of a hundred games the careful player should win on a kind of level.</summary>
/// <param name="aim">Where in the band a level is put when its moves are fitted.</param>
public sealed record Band(string name, int least, int aim, int most)
{
    public static readonly Band lesson = new("lesson", 95, 98, 100);
    public static readonly Band easy = new("easy", 85, 91, 97);
    public static readonly Band normal = new("normal", 60, 73, 85);
    public static readonly Band hard = new("hard", 30, 38, 45);
    public static readonly Band superHard = new("super-hard", 15, 20, 25);

    public bool holds(double percent) => percent >= least && percent <= most;
}
