using Velmora.Engine;
using Velmora.Game.Content.Configs;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Tools.Reliability;

const string USAGE = """
    dotnet run --project tools/reliability -- kills 100      # kills the game while it saves
    dotnet run --project tools/reliability -- network 200    # drops, delays and reorders what it says to the server
    dotnet run --project tools/reliability -- presses 40     # presses buttons at random, hastily
    dotnet run --project tools/reliability -- home           # furnishes all rooms in one go, and again with a quit after every step
    dotnet run --project tools/reliability -- payments       # kills the whole game at each step of a purchase and of a claim
    dotnet run -c Release --project tools/reliability -- load 2500    # so many players on one host win a level every 4 s
    dotnet run -c Release --project tools/reliability -- attacks      # what a player waits while modified games attack the host
    dotnet run -c Release --project tools/reliability -- month        # what a player costs on a host's disk
    A second number is the (first) seed.
    """;

switch (args)
{
    case [KillRun.CHILD, var folder]:
        KillRun.playUntilKilled(folder);
        return 0;
    case ["kills", var times, .. var given]:
        var killSeed = given is [var chosen] ? ulong.Parse(chosen) : (ulong)Environment.TickCount64;
        return report(watch(killSeed, TimeSpan.FromMinutes(int.Parse(times) + 1), () =>
        {
            using var run = new KillRun(killSeed);
            return run.kill(int.Parse(times));
        }), $"the kills with seed {killSeed}");
    case ["network", var times, .. var start]:
        var (firstRun, runs) = (start is [var startSeed] ? int.Parse(startSeed) : 1, int.Parse(times));
        foreach (var seed in Enumerable.Range(firstRun, runs))
        {
            var fault = watch((ulong)seed, TimeSpan.FromMinutes(5), () =>
            {
                using var run = new NetworkRun((ulong)seed, 1 + seed % 2);
                return run.play(40);
            });
            if (fault != null)
                return report(fault, $"the run with seed {seed}");
            Console.WriteLine($"{seed - firstRun + 1} of {runs}: nothing lost on {1 + seed % 2} devices with seed {seed}");
        }
        return report(null, "all runs");
    case ["presses", var times, .. var first]:
        return pressAtRandom(int.Parse(times), first is [var firstSeed] ? int.Parse(firstSeed) : 1);
    case ["home", .. var rooms]:
        return furnishTwice([.. rooms.Select(int.Parse)]);
    case [PaymentKills.CHILD, var folder, var payment, var step]:
        PaymentKills.payUntilKilled(folder, Enum.Parse<Payment>(payment), Enum.Parse<PaymentStep>(step));
        return 1;
    case ["payments"]:
        var kills = PaymentKills.all.ToList();
        foreach (var (number, kill) in kills.Index())
        {
            if (PaymentKills.kill(kill.payment, kill.step) is { } fault)
                return report(fault, "the payments");
            Console.WriteLine($"{number + 1} of {kills.Count}: a {kill.payment} that dies at {kill.step} is paid once");
        }
        return report(null, "the payments");
    case ["load", var players]:
        var waits = await LoadRun.play(int.Parse(players), TimeSpan.FromSeconds(30));
        Console.WriteLine(waits);
        return waits.areWithin(5) ? 0 : 1;
    case ["attacks", .. var chosenAttacks]:
        var areShort = true;
        foreach (var attack in Attack.all.Where(attack => chosenAttacks.Length == 0 || chosenAttacks.Contains(attack.name)))
        {
            var (waited, strikes, memory, size) = await AttackRun.play(attack, TimeSpan.FromSeconds(5));
            Console.WriteLine($"{attack.name}: {waited} ({strikes} strikes; at most {memory:F0} MB of memory, {size:F0} in the store)");
            areShort &= waited.areWithin(50);
        }
        return areShort ? 0 : 1;
    case ["month"]:
        Console.WriteLine($"A player who wins levels every day for a month takes {MonthRun.measure() / 1000} kB of the disk.");
        return 0;
    default:
        Console.Error.WriteLine(USAGE);
        return 2;
}

// Whether the game waits for ever or a frame never ends: without the seed it can't be looked into.
static string? watch(ulong seed, TimeSpan patience, Func<string?> run)
{
    using var watchdog = new Timer(_ =>
    {
        Console.WriteLine($"The run with seed {seed} hangs.");
        Environment.Exit(1);
    }, null, patience, Timeout.InfiniteTimeSpan);
    try
    {
        return run();
    }
    catch (TimeoutException error)
    {
        return error.Message;
    }
}

static int pressAtRandom(int times, int firstSeed)
{
    SortedSet<string> met = [];
    var failures = 0;
    foreach (var seed in Enumerable.Range(firstSeed, times))
    {
        try
        {
            met.UnionWith(RandomPresser.play((ulong)seed, RandomPresser.levelOf(seed), 200));
        }
        catch (DriverFailure failure)
        {
            failures++;
            Console.WriteLine($"Seed {seed}: {failure.Message}");
        }
    }
    Console.WriteLine($"{failures} of {times} runs failed. They met: {string.Join(", ", met)}");
    return failures == 0 ? 0 : 1;
}

static int furnishTwice(int[] roomIds)
{
    using var world = new World();
    var config = new EmbeddedConfigProvider().getConfig<RoomsConfig>();
    int[] all = [.. config.rooms.Select(static room => room.id).Where(id => !config.isIntoAreaRoom(id))];
    if (roomIds.Except(all).Any())
    {
        Console.Error.WriteLine($"The rooms to choose from are {string.Join(", ", all)}.");
        return 2;
    }
    if (roomIds.Length == 0)
        roomIds = all;
    var inOneGo = new HomeRun(roomIds).play(quitsAfterEachStep: false);
    var restless = new HomeRun(roomIds);
    var stepByStep = restless.play(quitsAfterEachStep: true);
    Console.WriteLine(inOneGo);
    return report(inOneGo == stepByStep ? null : $"the home became another:\n{stepByStep}\n", $"{restless.starts} starts");
}

static int report(string? fault, string what)
{
    Console.WriteLine(fault == null ? $"Nothing was lost in {what}." : $"In {what}, {fault}.");
    return fault == null ? 0 : 1;
}
