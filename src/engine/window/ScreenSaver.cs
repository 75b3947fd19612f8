using System.Diagnostics;
using static SDL.SDL3;

namespace Velmora.Engine;

/// <summary>Lets the system switch the screen off, except while somebody plays.</summary>
internal sealed class ScreenSaver(double longestThought)
{
    private long _lastInput = Stopwatch.GetTimestamp();

    /// <summary>Told all the time whether the player looks at the game, and whether they just did something.</summary>
    internal void update(bool isWatched, bool hasInput)
    {
        if (hasInput)
            _lastInput = Stopwatch.GetTimestamp();
        var isAllowed = !isWatched || Stopwatch.GetElapsedTime(_lastInput).TotalSeconds > longestThought;
        if (isAllowed == SDL_ScreenSaverEnabled())
            return;
        if (isAllowed)
            SDL_EnableScreenSaver();
        else
            SDL_DisableScreenSaver();
    }
}
