using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Velmora.Engine;

/// <summary>
/// Hears that the player logs off or shuts Windows down. It asks every window, and ends a program as soon as its window has
/// taken the news.
/// </summary>
[SupportedOSPlatform("windows")]
internal sealed partial class SessionEnd : IDisposable
{
    private delegate nint WindowProcedure(nint window, uint message, nint first, nint second);

    private const int procedure = -4;
    private const uint mayItEnd = 0x11;
    private const uint ends = 0x16;

    private readonly nint _window;
    private readonly nint _before;
    private readonly Action _onEnd;
    private readonly WindowProcedure _own;

    /// <summary>Listens to a window.</summary>
    /// <param name="window">The system's own handle of it.</param>
    /// <param name="onEnd">Called once it is certain. All that must be saved is saved when it returns.</param>
    internal SessionEnd(nint window, Action onEnd)
    {
        _window = window;
        _onEnd = onEnd;
        _own = answer;
        _before = setProcedure(window, procedure, Marshal.GetFunctionPointerForDelegate(_own));
    }

    public void Dispose() => setProcedure(_window, procedure, _before);

    private nint answer(nint window, uint message, nint first, nint second)
    {
        if (message == mayItEnd)
            return 1;
        if (message != ends)
            return callProcedure(_before, window, message, first, second);
        // Another program may have kept the player from leaving.
        if (first != 0)
            try
            {
                _onEnd();
            }
            catch (Exception e)
            {
                Log.exception(e, "ending with the system");
            }
        return 0;
    }

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint setProcedure(nint window, int what, nint value);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint callProcedure(nint procedure, nint window, uint message, nint first, nint second);
}
