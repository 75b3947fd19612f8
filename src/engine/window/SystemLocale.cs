using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Velmora.Engine;

/// <summary>What the player's system is set to.</summary>
internal static unsafe class SystemLocale
{
    /// <summary>The two letters of its first language, or nothing where it names none.</summary>
    internal static string language
    {
        get
        {
            var count = 0;
            var preferred = SDL_GetPreferredLocales(&count);
            if (preferred == null)
                return "";
            var first = count > 0 ? Marshal.PtrToStringUTF8((nint)preferred[0]->language) : null;
            SDL_free(preferred);
            return first ?? "";
        }
    }
}
