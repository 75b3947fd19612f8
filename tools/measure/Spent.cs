using System.Runtime;

namespace Velmora.Tools.Measure;

/// <summary>What the runtime has spent on this thread.</summary>
internal readonly record struct Spent(double compiling, double collecting, long bytes)
{
    /// <summary>Since the thread began.</summary>
    public static Spent now => new(
        JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds, GC.GetTotalPauseDuration().TotalMilliseconds,
        GC.GetAllocatedBytesForCurrentThread());

    public static Spent operator -(Spent a, Spent b) => new(a.compiling - b.compiling, a.collecting - b.collecting, a.bytes - b.bytes);

    /// <summary>Where the work of a frame went that has spent this.</summary>
    public string describe(FrameCost cost) =>
        $"drawing {cost.drawing - cost.showing:f1}, driver {cost.showing:f1}, compiling {compiling:f1}, collecting {collecting:f1}; wall {cost.wall:f1} ms; {bytes:n0} bytes";
}
