using System.Numerics;

namespace Velmora.Engine;

/// <summary>One raw input event. Positions are in pixels from the lower left corner of the screen; the mouse is finger 0.</summary>
public readonly record struct InputEvent(
    InputKind kind, int finger = 0, Vector2 position = default, Vector2 wheel = default,
    Key key = Key.Unknown, KeyModifiers modifiers = KeyModifiers.None, string? text = null, bool isRepeat = false);
