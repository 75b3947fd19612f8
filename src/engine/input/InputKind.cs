namespace Velmora.Engine;

/// <summary>What a raw input event tells.</summary>
public enum InputKind
{
    /// <summary>A finger or the mouse button went down.</summary>
    FingerDown,

    /// <summary>A finger that is down has moved.</summary>
    FingerMoved,

    /// <summary>A finger or the mouse button came up.</summary>
    FingerUp,

    /// <summary>The system took the finger away, as when the window lost its focus: no tap.</summary>
    FingerCancelled,

    /// <summary>The mouse moved, whether its button is down or not.</summary>
    PointerMoved,

    /// <summary>The mouse left the window.</summary>
    PointerLeft,

    /// <summary>The wheel turned.</summary>
    Wheel,

    /// <summary>A key went down, or repeats.</summary>
    KeyDown,

    /// <summary>A key came up.</summary>
    KeyUp,

    /// <summary>Text was typed.</summary>
    Text,
}
