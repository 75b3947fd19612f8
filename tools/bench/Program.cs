using Velmora.Bench.Drawing;

return DrawingBenchmark.run() ? 0 : 1;
