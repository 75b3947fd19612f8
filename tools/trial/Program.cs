/*
 * Chooses deeds from the command line and puts them through a Trial one after another, printing a
 * line per deed, its faults and a total. The exit code is 0 if nothing went wrong, 1 if something
 * did, and 2 if the arguments match no deed.
 */
using System.Diagnostics;
using Velmora.Engine;
using Velmora.Tools.Trial;

const string USAGE = """
    dotnet run -c Release --project tools/trial                      # tries all deeds, with an end at every half second
    dotnet run -c Release --project tools/trial -- "bought moves"    # tries one of them
    dotnet run -c Release --project tools/trial -- "bought moves" 2  # the same with an end every two seconds
    dotnet run -c Release --project tools/trial -- every 5           # all of them, with an end every five seconds
    """;
// Each moment is tried twice, killed and closed, so a deed of 3 s has about twelve ends.
const double STEP = 0.5;
const int SIDE_BY_SIDE = 3;

switch (args)
{
    case []:
        return tryAll(Deeds.all, STEP);
    case ["every", var step]:
        return tryAll(Deeds.all, double.Parse(step));
    // An unknown name gives an empty list, fails the guard and falls through to the usage.
    case [var name, .. var step] when Deeds.all.Where(deed => deed.name == name).ToList() is { Count: > 0 } deeds:
        return tryAll(deeds, step is [var seconds] ? double.Parse(seconds) : STEP);
    default:
        Console.Error.WriteLine($"{USAGE}\nThe deeds are {string.Join(", ", Deeds.all.Select(static deed => deed.name))}.");
        return 2;
}

static int tryAll(IReadOnlyList<Deed> deeds, double step)
{
    // Silences the error stream for the rest of the process; faults go to standard output instead.
    Console.SetError(TextWriter.Null);
    var (ends, faults, watch) = (0, 0, Stopwatch.StartNew());
    foreach (var deed in deeds)
    {
        using var trial = new Trial(deed);
        List<string> wrong;
        try
        {
            wrong = trial.run(step, SIDE_BY_SIDE);
        }
        catch (DriverFailure failure)
        {
            // Trial.run catches failures of single ends itself, so this one comes from the
            // preparation or the uninterrupted run. It counts as a fault with no ends, "1 of 0".
            wrong = [$"{deed.name} can't be done: {failure.Message}"];
        }
        (ends, faults) = (ends + trial.ends, faults + wrong.Count);
        Console.WriteLine($"{deed.name}: {wrong.Count} of {trial.ends} ends in {trial.length:0} s went wrong ({trial.outcome})");
        wrong.ForEach(static fault => Console.WriteLine("  " + fault));
    }
    Console.WriteLine($"{faults} of {ends} ends went wrong, in {watch.Elapsed.TotalSeconds:0} s.");
    return faults == 0 ? 0 : 1;
}
