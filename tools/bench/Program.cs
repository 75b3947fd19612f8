using Velmora.Bench.Drawing;
using Velmora.Bench.Match3;

var isGood = DrawingBenchmark.run();
isGood &= MatchSearchBenchmark.run();
return isGood ? 0 : 1;
