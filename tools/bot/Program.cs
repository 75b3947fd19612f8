/*
 * Reads the arguments, then either hands the levels to RoadSurvey, for the curve or the fitting of
 * moves, or plays them with each chosen player and prints a summary line for each pair. The exit
 * code is 0 only when all went well, so scripts can rely on it.
 */
using System.Diagnostics;
using Velmora.Tools.Bot;

const string USAGE = """
    Plays levels and prints how they went. Fails when a game got stuck or logged an error.

        dotnet run -c Release --project tools/bot                       # all levels, 100 games each, by all three players
        dotnet run -c Release --project tools/bot -- 12 15-20           # some levels
        dotnet run -c Release --project tools/bot -- --games 1000 --player careful
        dotnet run -c Release --project tools/bot -- --road             # the curve of difficulty, 400 games each; fails where a level is off its band
        dotnet run -c Release --project tools/bot -- --fit 31           # the moves that would put a level into its band
        dotnet run -c Release --project tools/bot -- --road --seed 5000 # other games than those that the moves were fitted to

      won       the share of games won
      left      the moves that wins had left, and how far that spreads
      short     what lost games still had to collect
      shuffles  reshuffles in a game
      time      minutes and seconds of a game, with time to think
    """;

var levels = new List<int>();
int? games = null;
ulong seed = 0;
string? task = null;
// Without --player each kind plays every level, which triples the count of games.
var players = Enum.GetValues<PlayerKinds>();
try
{
    // An option takes its value by stepping i onward, so a missing value runs past the array and
    // ends in the usage text. A plain 12 splits into one part and is added alone; 15-20 splits
    // into two and gives Range(15, 6), both ends included.
    for (var i = 0; i < args.Length; i++)
        if (args[i] == "--games")
            games = int.Parse(args[++i]);
        else if (args[i] == "--seed")
            seed = ulong.Parse(args[++i]);
        else if (args[i] is "--road" or "--fit")
            task = args[i];
        else if (args[i] == "--player")
            players = [Enum.Parse<PlayerKinds>(args[++i], ignoreCase: true)];
        else if (args[i].Split('-') is [var first, .., var last])
            levels.AddRange(Enumerable.Range(int.Parse(first), int.Parse(last) - int.Parse(first) + 1));
        else
            levels.Add(int.Parse(args[i]));
}
catch (Exception error) when (error is FormatException or ArgumentException or IndexOutOfRangeException)
{
    Console.WriteLine(USAGE);
    return 1;
}
if (task != null)
{
    var road = new Road();
    var survey = new RoadSurvey(road, games ?? 400, Console.Out) { firstSeed = seed };
    // Without level numbers the whole road is surveyed.
    IEnumerable<int> chosen = levels.Count > 0 ? levels : road.levels;
    return (task == "--road" ? survey.drawCurve(chosen) : survey.fitMoves(chosen)) ? 0 : 1;
}
games ??= 100;
if (levels.Count == 0)
    levels = LevelRun.findLevels();

// One run serves all levels, so the fill settings are created once.
var run = new LevelRun();
var watch = Stopwatch.StartNew();
var isGood = true;
Console.WriteLine("level               player   won   left       short  shuffles  time");
foreach (var id in levels)
{
    var level = LevelRun.readLevel(id);
    foreach (var player in players)
    {
        var results = run.play(id, player, games.Value, seed);
        Console.WriteLine($"{id,5}  {level.levelComplexity,-8}  {player,8}  {new RunSummary(results)}");
        // Three faults are enough to show; the check below still looks at all results.
        foreach (var fault in results.Where(result => result.isFaulty).Take(3))
            Console.WriteLine($"       game {fault.seed}: {fault.outcome} {fault.error}");
        // One faulty game fails the whole run, but the remaining levels are still played.
        isGood &= !Array.Exists(results, result => result.isFaulty);
    }
}
var seconds = watch.Elapsed.TotalSeconds;
var count = levels.Count * players.Length * games.Value;
// Processor time adds up over all threads while the games run side by side, so this can exceed the
// elapsed time divided by the games.
var work = Process.GetCurrentProcess().TotalProcessorTime.TotalMilliseconds / count;
Console.WriteLine($"{count} games in {seconds:0.0} s, {count / seconds:0} a second; {work:0.0} ms of work for each");
return isGood ? 0 : 1;
