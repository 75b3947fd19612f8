using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Velmora.Engine;

/// <summary>Turns the window's events into raw input of the game.</summary>
internal sealed unsafe class InputReader
{
    private readonly RawInput _input;
    private readonly FingerNumbers _fingers = new();
    private bool _hasMouse;

    internal InputReader(RawInput input) => _input = input;

    /// <summary>Where the game lies in the window.</summary>
    internal ViewArea area { get; set; }

    /// <summary>Pixels for each of the window's own units.</summary>
    internal float density { get; set; } = 1;

    internal void read(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when isMouse(e.motion.which):
                _hasMouse = true;
                add(InputKind.PointerMoved, 0, fromWindow(e.motion.x, e.motion.y));
                if (_fingers.find(FingerNumbers.mouse) is var moved and >= 0)
                    add(InputKind.FingerMoved, moved, fromWindow(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when isMouse(e.button.which) && e.button.button == SDL_BUTTON_LEFT:
                add(InputKind.FingerDown, _fingers.begin(FingerNumbers.mouse), fromWindow(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when isMouse(e.button.which) && e.button.button == SDL_BUTTON_LEFT:
                end(FingerNumbers.mouse, fromWindow(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL when isMouse(e.wheel.which):
                var turn = e.wheel.direction == SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED ? -1 : 1;
                _input.add(new InputEvent(InputKind.Wheel, position: fromWindow(e.wheel.mouse_x, e.wheel.mouse_y),
                    wheel: new Vector2(e.wheel.x, e.wheel.y) * turn));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_ENTER when _hasMouse:
                // When another window goes that covered the game, the mouse comes back without a movement.
                float x, y;
                SDL_GetMouseState(&x, &y);
                add(InputKind.PointerMoved, 0, fromWindow(x, y));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE:
                add(InputKind.PointerLeft, 0, default);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN when isFinger(e.tfinger.touchID):
                add(InputKind.FingerDown, _fingers.begin((ulong)e.tfinger.fingerID), fromGlass(e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION when isFinger(e.tfinger.touchID) && _fingers.find((ulong)e.tfinger.fingerID) is var finger and >= 0:
                add(InputKind.FingerMoved, finger, fromGlass(e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP when isFinger(e.tfinger.touchID):
                end((ulong)e.tfinger.fingerID, fromGlass(e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED when _fingers.end((ulong)e.tfinger.fingerID) is var gone and >= 0:
                add(InputKind.FingerCancelled, gone, fromGlass(e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                foreach (var finger in _fingers.endAll())
                    add(InputKind.FingerCancelled, finger, _input.finger(finger)?.position ?? default);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                var kind = e.Type == SDL_EventType.SDL_EVENT_KEY_DOWN ? InputKind.KeyDown : InputKind.KeyUp;
                _input.add(new InputEvent(kind, key: Keys.from(e.key.key), modifiers: Keys.from(e.key.mod), isRepeat: e.key.repeat));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                _input.add(new InputEvent(InputKind.Text, text: Marshal.PtrToStringUTF8((nint)e.text.text)));
                break;
        }
    }

    /// <summary>A point of the game in the window's own units, which begin in its upper left corner.</summary>
    internal Vector2 toWindow(Vector2 point) => new Vector2(point.X + area.left, area.height - point.Y + area.top) / density;

    private void end(ulong finger, Vector2 position)
    {
        if (_fingers.end(finger) is var number and >= 0)
            add(InputKind.FingerUp, number, position);
    }

    private void add(InputKind kind, int finger, Vector2 position) => _input.add(new InputEvent(kind, finger, position));

    private Vector2 fromWindow(float x, float y) => new(x * density - area.left, area.height - (y * density - area.top));

    // Fingers are told as shares of the whole window.
    private Vector2 fromGlass(SDL_TouchFingerEvent finger) =>
        new(finger.x * (area.width + 2 * area.left) - area.left, area.height - (finger.y * (area.height + 2 * area.top) - area.top));

    // Each touch comes a second time as a mouse event.
    private static bool isMouse(SDL_MouseID which) => which != SDL_TOUCH_MOUSEID;

    // A pen comes as a mouse, which can also hover, and a second time as a finger.
    private static bool isFinger(SDL_TouchID which) => which != SDL_PEN_TOUCHID && which != SDL_MOUSE_TOUCHID;
}
