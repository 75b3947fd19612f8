using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>Has the memory of pictures go back to the system when they are let go.</summary>
internal static partial class FreedMemory
{
    private const int ownMappingFrom = -3, mostArenas = -8;

    [LibraryImport("libc")]
    private static partial int mallopt(int parameter, int value);

    [LibraryImport("libc")]
    private static partial int malloc_trim(nint kept);

    /// <summary>For after much has been let go: small pieces lie between those in use, and the C library keeps them all.</summary>
    internal static void trim()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = malloc_trim(0);
        }
        catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException)
        {
            // Another C library, as was said at the start.
        }
    }

    internal static void giveBack()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            // The C library learns from the first large picture to keep such memory for itself: some 80 MB in the end.
            _ = mallopt(ownMappingFrom, 256 * 1024);
            // Otherwise each of some forty threads keeps what it once needed.
            _ = mallopt(mostArenas, 2);
        }
        catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException)
        {
            Log.info("This system's C library manages memory in its own way: " + e.Message);
        }
    }
}
