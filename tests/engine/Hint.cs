using SDL;

namespace Velmora.Tests.Engine;

/// <summary>Settles which devices SDL opens, also where the developer's own SDL_VIDEODRIVER or SDL_AUDIODRIVER says otherwise.</summary>
internal static class Hint
{
    internal static void set(Utf8String name, Utf8String value) => SDL3.SDL_SetHintWithPriority(name, value, SDL_HintPriority.SDL_HINT_OVERRIDE);
}
