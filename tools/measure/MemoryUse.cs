using System.Diagnostics;

namespace Velmora.Tools.Measure;

/// <summary>What the whole process holds of the machine's memory, and what for.</summary>
internal static class MemoryUse
{
    private const double MEGABYTE = 1 << 20;

    public static void print(string place)
    {
        using var process = Process.GetCurrentProcess();
        var heap = GC.GetGCMemoryInfo(GCKind.Any);
        Console.WriteLine($"memory {place}: {process.WorkingSet64 / MEGABYTE:f0} MB; of that the heap "
            + $"{heap.TotalCommittedBytes / MEGABYTE:f0} ({GC.GetTotalMemory(false) / MEGABYTE:f0} in use), pages of pictures "
            + $"{Drawing.current.pageBytes / MEGABYTE:f0}{describeFiles()}");
    }

    /// <summary>How much of it are files of the program and of the system, which Linux can read again whenever it needs the room.</summary>
    private static string describeFiles()
    {
        const string status = "/proc/self/status", files = "RssFile:";
        var line = File.Exists(status)
            ? Array.Find(File.ReadAllLines(status), static x => x.StartsWith(files, StringComparison.Ordinal))
            : null;
        return line == null ? "" : $", the program's and the system's files {int.Parse(line[files.Length..^"kB".Length]) / 1024}";
    }
}
