using Velmora.Tools.Reliability;

const string USAGE = """
    dotnet run --project tools/reliability -- kills 100      # kills the game while it saves
    dotnet run --project tools/reliability -- network 200    # drops, delays and reorders what it says to the server
    """;

switch (args)
{
    case [KillRun.CHILD, var folder]:
        KillRun.playUntilKilled(folder);
        return 0;
    case ["kills", var times]:
        using (var run = new KillRun((ulong)Environment.TickCount64))
            return report(run.kill(int.Parse(times)), "the kills");
    case ["network", var times]:
        for (var seed = 1UL; seed <= ulong.Parse(times); seed++)
        {
            using var run = new NetworkRun(seed, 1 + (int)(seed % 2));
            if (run.play(40) is { } fault)
                return report(fault, $"the run with seed {seed}");
        }
        return report(null, "all runs");
    default:
        Console.Error.WriteLine(USAGE);
        return 2;
}

static int report(string? fault, string what)
{
    Console.WriteLine(fault == null ? $"Nothing was lost in {what}." : $"In {what}, {fault}.");
    return fault == null ? 0 : 1;
}
