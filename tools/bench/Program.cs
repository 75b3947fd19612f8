// Measure with: dotnet run -c Release --project tools/bench. Without a display it draws into memory, which says little about speed.
using Velmora.Bench.Drawing;
using Velmora.Bench.Match3;

var isGood = DrawingBenchmark.run();
isGood &= MatchSearchBenchmark.run();
return isGood ? 0 : 1;
