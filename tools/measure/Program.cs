using Velmora.Desktop;
using Velmora.Tools.Measure;

const string USAGE = """
    Plays the game that players have by itself, with saves in a folder of its own, and measures it. An empty folder is a first start.

    dotnet run --project tools/measure -- timing out/timing          # what a player waits for, and what the game costs
    dotnet run --project tools/measure -- timing out/timing short    # only until Play can be pressed
    dotnet run --project tools/measure -- timing out/timing rest     # then only what it costs while nobody touches anything
    dotnet run --project tools/measure -- cascade out/cascade        # the frames of the wildest cascade
    dotnet run --project tools/measure -- furnish out/furnish        # the frames in which boxes and choosers open
    dotnet run --project tools/measure -- furnish out/furnish 7      # those of the whole room with that id
    dotnet run --project tools/measure -- first-level out/first      # leads a new player into a level, and stays there
    """;

Measurement? measurement = args switch
{
    ["timing", _] => new StartTiming(null),
    ["timing", _, "short" or "rest"] => new StartTiming(args[2]),
    ["cascade", _] => new CascadeTiming(),
    ["furnish", _] => new FurnishTiming(null),
    ["furnish", _, var room] when int.TryParse(room, out var id) => new FurnishTiming(id),
    ["first-level", _] => new FirstLevelWalk(),
    _ => null,
};
if (measurement == null)
{
    Console.WriteLine(USAGE);
    return 1;
}
return WindowedGame.play(args[1], observer: measurement) && measurement.isGood ? 0 : 1;
