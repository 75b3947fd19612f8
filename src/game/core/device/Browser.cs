/*
 * Opens links through a replaceable delegate, which by default starts the system's own handler.
 */
using System.Diagnostics;

namespace Velmora.Game.Core.Device;

/// <summary>The machine's web browser.</summary>
public static class Browser
{
    private static readonly Shared<Action<string>> _open = new(static () => start);

    /// <summary>Shows an address in it. A game without a window opens nothing.</summary>
    public static Action<string> open
    {
        get => _open.value;
        set => _open.value = value;
    }

    private static void start(string link)
    {
        if (!World.current.options.isLive)
            return;
        try
        {
            // The shell picks the program for the link. Start may return null when no new process
            // begins, and Dispose frees only the handle, leaving the browser open.
            Process.Start(new ProcessStartInfo(link) { UseShellExecute = true })?.Dispose();
        }
        catch (Exception error) when (error is System.ComponentModel.Win32Exception
            or FileNotFoundException or PlatformNotSupportedException)
        {
            Log.warning($"No browser opened {link}: {error.Message}");
        }
    }
}
