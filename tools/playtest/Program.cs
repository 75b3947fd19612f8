using System.Diagnostics;
using Velmora.Engine;
using Velmora.Tools.Levels;
using Velmora.Tools.Playtest;

const string USAGE = """
    dotnet run -c Release --project tools/playtest -- 10000      # plays as many random levels to their end; fails when one has none
    dotnet run -c Release --project tools/playtest -- level 123  # plays one of them again and shows its last field
    dotnet run -c Release --project tools/playtest -- restless 100 # touches as many levels at random, leaves and starts again; fails when anything breaks
    dotnet run -c Release --project tools/playtest -- juggle 1000  # sets off several things at once, on as many drawn levels and real ones; fails when it doesn't add up
    dotnet run -c Release --project tools/playtest -- juggle 1 123 # plays one of those again
    dotnet run -c Release --project tools/playtest -- watched 100  # the same with all pictures, which have to be in their places; slow
    dotnet run -c Release --project tools/playtest -- pictures 100 # plays as many levels with their pictures; fails when one is out of place on a field at rest
    dotnet run -c Release --project tools/playtest -- pictures 100 500 # plays the hundred after the first 500
    dotnet run -c Release --project tools/playtest -- picture 12   # plays one of those again
    dotnet run --project tools/playtest -- film FILE FOLDER 3,4,left 12x0.1 # swipes on a drawn level, then keeps 12 pictures a tenth of a second apart
    """;

switch (args)
{
    case ["level", var seed]:
        return playAgain(ulong.Parse(seed));
    case ["film", var drawing, var folder, .. var script]:
        Film.shoot(File.ReadAllText(drawing), folder, script);
        return 0;
    case ["picture", var seed]:
        var watcher = new WatchingPlayer(ulong.Parse(seed));
        watcher.play();
        Console.WriteLine(watcher.fault ?? "Nothing looked wrong.");
        return watcher.fault == null ? 0 : 1;
    case ["juggle" or "watched", var count]:
        return juggle(0, int.Parse(count), args[0] == "watched");
    case ["juggle" or "watched", var count, var first]:
        return juggle(int.Parse(first), int.Parse(count), args[0] == "watched");
    case ["restless", var count]:
        return playRestlessly(int.Parse(count));
    case ["pictures", var count]:
        return playWatched(0, int.Parse(count));
    case ["pictures", var count, var first]:
        return playWatched(int.Parse(first), int.Parse(count));
    case [var count]:
        return playAll(int.Parse(count));
    default:
        Console.WriteLine(USAGE);
        return 1;
}

static int playAll(int count)
{
    Console.SetError(TextWriter.Null);
    var watch = Stopwatch.StartNew();
    var outcomes = new Outcome[count];
    var moves = 0;
    Parallel.For(0, count, new ParallelOptions { MaxDegreeOfParallelism = 4 }, i =>
    {
        var player = makePlayer((ulong)i);
        outcomes[i] = player.play();
        Interlocked.Add(ref moves, player.moves);
    });
    foreach (var outcome in Enum.GetValues<Outcome>())
        Console.WriteLine($"{outcome}: {outcomes.Count(o => o == outcome)}");
    Console.WriteLine($"{moves} moves in {watch.Elapsed.TotalSeconds:0} s");
    var stuck = Enumerable.Range(0, count).Where(i => outcomes[i] == Outcome.Stuck).ToList();
    if (stuck.Count > 0)
        Console.WriteLine("Stuck: " + string.Join(' ', stuck.Take(20)));
    return stuck.Count == 0 ? 0 : 1;
}

static int playRestlessly(int count)
{
    Console.SetError(TextWriter.Null);
    var (faults, attempts, ends, boosters) = (0, 0, 0, 0);
    Parallel.For(0, count, new ParallelOptions { MaxDegreeOfParallelism = 4 }, i =>
    {
        var chance = new Chance((ulong)i);
        var player = new RestlessPlayer(RandomLevel.make(chance), chance.next());
        player.play(60 * 300);
        Interlocked.Add(ref attempts, player.attempts);
        Interlocked.Add(ref ends, player.ends);
        Interlocked.Add(ref boosters, player.boosters);
        if (player.fault == null)
            return;
        Interlocked.Increment(ref faults);
        Console.WriteLine($"Level {i}, attempt {player.attempts}, touch {player.touches}: {player.fault}");
    });
    Console.WriteLine(
        $"{faults} of {count} levels broke; {ends} of {attempts} attempts were played to their end, with {boosters} boosters");
    return faults == 0 ? 0 : 1;
}

static int juggle(int first, int count, bool isWatched)
{
    Console.SetError(TextWriter.Null);
    var (faults, rounds) = (0, 0);
    Parallel.For(first, first + count, new ParallelOptions { MaxDegreeOfParallelism = 4 }, i =>
    {
        var player = new JugglingPlayer(i);
        if (isWatched)
            player.playWatched(10);
        else
            player.play(25);
        Interlocked.Add(ref rounds, player.rounds);
        if (player.fault == null)
            return;
        Interlocked.Increment(ref faults);
        Console.WriteLine($"Level {i}, round {player.rounds}: {player.fault}");
    });
    Console.WriteLine($"{faults} of {count} levels didn't add up; {rounds} rounds were played");
    return faults == 0 ? 0 : 1;
}

static int playWatched(int first, int count)
{
    Console.SetError(TextWriter.Null);
    var (faults, looks) = (0, 0);
    Parallel.For(first, first + count, new ParallelOptions { MaxDegreeOfParallelism = 4 }, i =>
    {
        var player = new WatchingPlayer((ulong)i);
        player.play();
        Interlocked.Add(ref looks, player.looks);
        if (player.fault == null)
            return;
        Interlocked.Increment(ref faults);
        Console.WriteLine($"Level {i}, look {player.looks}: {player.fault}");
    });
    Console.WriteLine($"{faults} of {count} levels looked wrong; {looks} fields at rest were looked at");
    return faults == 0 ? 0 : 1;
}

static int playAgain(ulong seed)
{
    Console.WriteLine(LevelDrawing.draw(RandomLevel.make(new Chance(seed))));
    var player = makePlayer(seed);
    var outcome = player.play();
    Console.WriteLine(LevelDrawing.drawField(player.model));
    Console.WriteLine($"{outcome} after {player.moves} moves{player.trouble}");
    return outcome == Outcome.Stuck ? 1 : 0;
}

static RandomPlayer makePlayer(ulong seed)
{
    var chance = new Chance(seed);
    return new RandomPlayer(RandomLevel.make(chance), chance.next());
}
