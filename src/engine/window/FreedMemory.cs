using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>Has the memory of pictures go back to the system when they are let go.</summary>
internal static partial class FreedMemory
{
    private const int ownMappingFrom = -3;

    [LibraryImport("libc")]
    private static partial int mallopt(int parameter, int value);

    internal static void giveBack()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            // The C library learns from the first large picture to keep such memory for itself: some 80 MB in the end.
            _ = mallopt(ownMappingFrom, 256 * 1024);
        }
        catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException)
        {
            Log.info("This system's C library manages memory in its own way: " + e.Message);
        }
    }
}
