using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>
/// What a game in a window needs on Linux. It comes with every desktop, but not with containers and small systems. SDL then
/// only says that it has no display, and .NET ends the program where it can't encrypt.
/// </summary>
internal static partial class DesktopLibraries
{
    // With the packages that bring them on Debian and Ubuntu.
    private static readonly (string name, string package)[] _ofX = [("libX11.so.6", "libxrandr2"), ("libXext.so.6", "libxrandr2")];
    private static readonly (string name, string package)[] _ofWayland =
    [
        ("libwayland-client.so.0", "libwayland-client0"), ("libwayland-egl.so.1", "libwayland-egl1"),
        ("libwayland-cursor.so.0", "libwayland-cursor0"), ("libxkbcommon.so.0", "libxkbcommon0"),
    ];

    /// <summary>Whether SDL can show a box of its own: without this one that ends the program.</summary>
    internal static bool haveBoxes => !OperatingSystem.IsLinux() || has("libXrandr.so.2");

    /// <summary>Whether SDL can reach a sound device. Otherwise it only names the last and rarest library that it has looked for.</summary>
    internal static bool haveSound => !OperatingSystem.IsLinux() || has("libpulse.so.0") || has("libpipewire-0.3.so.0") || has("libasound.so.2");

    /// <summary>Whether .NET finds OpenSSL, which it looks for only once.</summary>
    internal static bool canEncrypt
    {
        get
        {
            try
            {
                return !OperatingSystem.IsLinux() || findOpenSsl() != 0;
            }
            catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
            {
                return true;
            }
        }
    }

    /// <summary>Names what keeps the game from starting, and where it comes from. Null where all is there.</summary>
    internal static string? describeMissing()
    {
        var window = !OperatingSystem.IsLinux() ? [] : isSet("DISPLAY") ? _ofX : isSet("WAYLAND_DISPLAY") ? _ofWayland : [];
        var missing = window.Where(static library => !has(library.name)).ToList();
        if (!canEncrypt)
            missing.Insert(0, ("libssl", "ca-certificates"));
        return missing.Count == 0 ? null
            : $"This system lacks {string.Join(", ", missing.Select(static library => library.name))}, which the game needs.\n"
                + $"On Debian and Ubuntu: apt install {string.Join(' ', missing.Select(static library => library.package).Distinct())}";
    }

    [LibraryImport("libSystem.Security.Cryptography.Native.OpenSsl", EntryPoint = "CryptoNative_OpenSslAvailable")]
    private static partial int findOpenSsl();

    private static bool isSet(string variable) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(variable));

    private static bool has(string name)
    {
        if (!NativeLibrary.TryLoad(name, out var library))
            return false;
        NativeLibrary.Free(library);
        return true;
    }
}
