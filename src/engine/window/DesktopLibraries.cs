using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>
/// What SDL opens a window with on Linux. It comes with every desktop, but not with containers and small systems, and SDL then
/// only says that it has no display.
/// </summary>
internal static class DesktopLibraries
{
    private static readonly string[] _ofX = ["libX11.so.6", "libXext.so.6"];
    private static readonly string[] _ofWayland = ["libwayland-client.so.0", "libwayland-egl.so.1", "libwayland-cursor.so.0", "libxkbcommon.so.0"];

    /// <summary>Whether SDL can show a box of its own: without this one that ends the program.</summary>
    internal static bool haveBoxes => !OperatingSystem.IsLinux() || has("libXrandr.so.2");

    /// <summary>Whether SDL can reach a sound device. Otherwise it only names the last and rarest library that it has looked for.</summary>
    internal static bool haveSound => !OperatingSystem.IsLinux() || has("libpulse.so.0") || has("libpipewire-0.3.so.0") || has("libasound.so.2");

    /// <summary>Those that keep a window from the display that there is.</summary>
    internal static IEnumerable<string> findMissing()
    {
        var needed = !OperatingSystem.IsLinux() ? [] : isSet("DISPLAY") ? _ofX : isSet("WAYLAND_DISPLAY") ? _ofWayland : [];
        return needed.Where(static name => !has(name));
    }

    private static bool isSet(string variable) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(variable));

    private static bool has(string name)
    {
        if (!NativeLibrary.TryLoad(name, out var library))
            return false;
        NativeLibrary.Free(library);
        return true;
    }
}
