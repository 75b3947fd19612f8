// Measure with: dotnet run -c Release --project tools/bench [drawing] [search]; without a name, all of them.
// Without a display it draws into memory, which says little about speed.
using Velmora.Bench.Drawing;
using Velmora.Bench.Match3;

var benchmarks = new Dictionary<string, Func<bool>>
{
    ["drawing"] = DrawingBenchmark.run,
    ["search"] = MatchSearchBenchmark.run,
};
if (args.FirstOrDefault(name => !benchmarks.ContainsKey(name)) is { } unknown)
{
    Console.Error.WriteLine($"There is no benchmark \"{unknown}\", only: {string.Join(", ", benchmarks.Keys)}.");
    return 2;
}
var isGood = true;
foreach (var name in args.Length > 0 ? args : [.. benchmarks.Keys])
    isGood &= benchmarks[name]();
return isGood ? 0 : 1;
