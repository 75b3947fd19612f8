using System.Numerics;

namespace Velmora.Engine;

/// <summary>The area in which the game is drawn, in pixels. Without a window it is 1440 x 1080.</summary>
public static class Screen
{
    private sealed class State
    {
        internal int width = 1440;
        internal int height = 1080;
        internal Insets covered;
        internal bool hasFocus = true;
        internal event Action? changed;

        internal void tell() => changed?.Invoke();
    }

    private static readonly Shared<State> _state = new(static () => new State());

    /// <summary>Width in pixels.</summary>
    public static int width => _state.value.width;

    /// <summary>Height in pixels.</summary>
    public static int height => _state.value.height;

    /// <summary>Width and height in pixels.</summary>
    public static Vector2 size => new(width, height);

    /// <summary>Whether the player's keys go to the game; else it shows fewer pictures. Set by the window, or to measure that.</summary>
    public static bool hasFocus
    {
        get => _state.value.hasFocus;
        set => _state.value.hasFocus = value;
    }

    /// <summary>The part that nothing covers: on a desktop all of it.</summary>
    public static Rect safeArea
    {
        get
        {
            var covered = _state.value.covered;
            return new Rect(covered.left, covered.bottom, width - covered.left - covered.right, height - covered.top - covered.bottom);
        }
    }

    /// <summary>Raised after the size or the safe area has changed.</summary>
    public static event Action onResized
    {
        add => _state.value.changed += value;
        remove => _state.value.changed -= value;
    }

    /// <summary>Called by the window; tests and previews call it to try a size, or edges that are covered.</summary>
    public static void resize(int width, int height, Insets covered = default)
    {
        var state = _state.value;
        if (state.width == width && state.height == height && state.covered == covered)
            return;
        state.width = Math.Max(width, 1);
        state.height = Math.Max(height, 1);
        state.covered = covered;
        state.tell();
    }
}
