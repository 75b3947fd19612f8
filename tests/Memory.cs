namespace Velmora.Tests;

/// <summary>Measures what work allocates on this thread.</summary>
internal static class Memory
{
    /// <summary>The least of several tries, since the runtime itself now and then allocates in between.</summary>
    internal static long takenBy(Action work)
    {
        var least = long.MaxValue;
        for (var i = 0; i < 8 && least > 0; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
