namespace Velmora.Engine;

/// <summary>Turns raw input into news for the objects below it.</summary>
internal sealed class PointerRouter
{
    // Often enough for the eye, and seldom enough for a screen at rest.
    private const int framesOfRest = 8;

    private static readonly Shared<PointerRouter> _current = new(static () => new PointerRouter());

    private readonly List<PointerTrack> _tracks = [];
    private bool _hasMouse;
    private int _frames;

    private PointerRouter()
    {
        RawInput.current.onEvent += take;
        World.current.onPhase(FramePhase.Input, follow);
    }

    /// <summary>Makes sure that somebody listens to the input.</summary>
    internal static void start() => _ = _current.value;

    private void take(InputEvent input)
    {
        switch (input.kind)
        {
            case InputKind.FingerDown:
                Fingers.current.comeDown(input.finger);
                track(input.finger).press(input.position);
                break;
            case InputKind.PointerMoved or InputKind.FingerMoved:
                _hasMouse |= input.kind == InputKind.PointerMoved;
                track(input.finger).moveTo(input.position);
                break;
            case InputKind.FingerUp or InputKind.FingerCancelled:
                var track0 = track(input.finger);
                track0.moveTo(input.position);
                track0.release(input.kind == InputKind.FingerCancelled, _hasMouse && input.finger == 0);
                Fingers.current.comeUp(input.finger);
                break;
            case InputKind.PointerLeft:
                track(0).leave();
                break;
            case InputKind.Wheel:
                track(0).moveTo(input.position);
                track(0).wheel(input.wheel);
                break;
        }
    }

    // Moves are looked at once a frame, since a mouse may report a thousand a second.
    private void follow()
    {
        foreach (var track in _tracks)
            track.follow();
        if (_hasMouse && ++_frames % framesOfRest == 0 && RawInput.current.pointer != null)
            track(0).lookAgain();
    }

    private PointerTrack track(int finger)
    {
        foreach (var known in _tracks)
            if (known.finger == finger)
                return known;
        var track = new PointerTrack(finger);
        _tracks.Add(track);
        return track;
    }
}
