using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Velmora.Engine;

/// <summary>
/// While a window is moved or resized, Windows and the Mac hold the loop that draws it, and only say that a picture is due.
/// This passes that on.
/// </summary>
internal sealed unsafe class HeldLoop : IDisposable
{
    // What an exposed window says only while its loop is held.
    private const int isHeld = 1;

    private readonly Action _onPictureDue;
    private readonly GCHandle _self;

    internal HeldLoop(Action onPictureDue)
    {
        _onPictureDue = onPictureDue;
        _self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&watch, GCHandle.ToIntPtr(_self));
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&watch, GCHandle.ToIntPtr(_self));
        _self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool watch(nint self, SDL_Event* e)
    {
        if (e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && e->window.data1 == isHeld)
            try
            {
                ((HeldLoop)GCHandle.FromIntPtr(self).Target!)._onPictureDue();
            }
            catch (Exception error)
            {
                Log.exception(error, "drawing while the window is moved");
            }
        return true;
    }
}
