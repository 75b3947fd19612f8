using System.Diagnostics;
using Velmora.Tools.Life;

const int DAYS = 30;
const int LONGEST_ROAD = 300;
const string PICTURES = "out/life";
const string USAGE = """
    dotnet run -c Release --project tools/life -- 200            # as many players live 30 days each; fails when one meets a fault
    dotnet run -c Release --project tools/life -- 200 1000 3     # the same from seed 1000 on, three side by side
    dotnet run -c Release --project tools/life -- two 200        # the same on two installations of one account by turns
    dotnet run -c Release --project tools/life -- restless 200   # the same, and they sign out and in and change the host all the time
    dotnet run -c Release --project tools/life -- again 17       # the life with that seed once more, with all that is done
    dotnet run -c Release --project tools/life -- again two 17   # the same for one of two installations, or of the restless
    dotnet run -c Release --project tools/life -- road 1         # from the porch to the last room without the store; prints what the levels have paid for
                                                                 # and how many clicks lay between them; fails when those are too many,
                                                                 # and when a piece of furniture comes too late
    dotnet run -c Release --project tools/life -- road 1 rooms 6 3   # the same with these rooms right after the porch
    dotnet run -c Release --project tools/life -- road 1 5 60    # five days of it, from level 60 on
    """;

switch (args)
{
    case ["again", "two" or "restless", var seed]:
        return liveAgain(ulong.Parse(seed), args[1]);
    case ["again", var seed]:
        return liveAgain(ulong.Parse(seed), "");
    case ["road", var seed]:
        return goTheRoad(ulong.Parse(seed), []);
    case ["road", var seed, "rooms", .. var rooms]:
        return goTheRoad(ulong.Parse(seed), [.. rooms.Select(int.Parse)]);
    case ["road", var seed, var days, .. var from]:
        return goTheRoad(ulong.Parse(seed), [], int.Parse(days), from is [var level] ? int.Parse(level) : 1);
    case ["two" or "restless", var count, .. var rest]:
        return liveAll(int.Parse(count), rest, args[0]);
    case [var count, .. var rest] when int.TryParse(count, out var lives):
        return liveAll(lives, rest, "");
    default:
        Console.Error.WriteLine(USAGE);
        return 2;
}

static Style styleOf(ulong seed, string kind)
{
    // Every third of the restless has only one computer.
    var style = Style.ofSeed(seed) with { hasTwoInstallations = kind == "two" || kind == "restless" && seed % 3 != 0 };
    return kind == "restless" ? style.asRestless() : style;
}

static int liveAgain(ulong seed, string kind)
{
    using var life = new Life(seed, PICTURES, styleOf(seed, kind)) { tell = Console.WriteLine };
    var fault = life.live(DAYS);
    Console.WriteLine(fault ?? $"Nothing went wrong. {life.summary}");
    return fault == null ? 0 : 1;
}

static int goTheRoad(ulong seed, int[] rooms, int days = LONGEST_ROAD, int firstLevel = 1)
{
    using var life = new Life(seed, PICTURES, Style.road with { rooms = rooms, firstLevel = firstLevel });
    var fault = life.live(days);
    Console.WriteLine($"{life.chronicle}\n{fault ?? life.summary}");
    return fault == null && !life.isKeptWaiting && !life.isOutOfStep ? 0 : 1;
}

static int liveAll(int count, string[] rest, string kind)
{
    var (firstSeed, sideBySide) = (rest.Length > 0 ? int.Parse(rest[0]) : 1, rest.Length > 1 ? int.Parse(rest[1]) : 2);
    var watch = Stopwatch.StartNew();
    var (next, failures) = (firstSeed - 1, 0);
    Console.SetError(TextWriter.Null);
    SortedSet<string> met = [];
    // Each game needs a thread of its own.
    var threads = Enumerable.Range(0, sideBySide).Select(_ => new Thread(() =>
    {
        while (Interlocked.Increment(ref next) is var seed && seed < firstSeed + count)
        {
            using var life = new Life((ulong)seed, PICTURES, styleOf((ulong)seed, kind));
            var fault = life.live(DAYS);
            lock (met)
                met.UnionWith(life.popupsMet);
            if (fault != null)
            {
                Interlocked.Increment(ref failures);
                Console.WriteLine(fault + "\n");
            }
            else
            {
                Console.WriteLine($"Life {seed}: {life.summary}");
            }
        }
    })).ToList();
    threads.ForEach(static thread => thread.Start());
    threads.ForEach(static thread => thread.Join());
    Console.WriteLine($"They met {string.Join(", ", met)}.");
    Console.WriteLine(
        $"{failures} of {count} lives met a fault, in {watch.Elapsed.TotalSeconds:0} s. Their last screens are in {PICTURES}.");
    return failures == 0 ? 0 : 1;
}
