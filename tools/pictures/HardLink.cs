using System.Runtime.InteropServices;

namespace Velmora.Pictures;

/// <summary>Gives a file a second name, or copies it where the disk can't.</summary>
internal static partial class HardLink
{
    internal static void make(string existing, string link)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(link)!);
        File.Delete(link);
        if (!(OperatingSystem.IsWindows() ? createHardLink(link, existing, 0) : linkFile(existing, link) == 0))
            File.Copy(existing, link);
    }

    [LibraryImport("libc", EntryPoint = "link", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int linkFile(string existing, string link);

    [LibraryImport("kernel32", EntryPoint = "CreateHardLinkW", StringMarshalling = StringMarshalling.Utf16)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool createHardLink(string link, string existing, nint security);
}
