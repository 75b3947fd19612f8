// Measure with: dotnet run -c Release --project tools/bench. Without a display it draws into memory, which says little about speed.
using Velmora.Bench.Drawing;

return DrawingBenchmark.run() ? 0 : 1;
