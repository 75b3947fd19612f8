namespace Velmora.Game.Debug.Meters;

/// <summary>Writes the frame rate and the memory in use into the label on its object.</summary>
public sealed class PerformanceMeter : Component
{
    private const double PERIOD = 0.5;

    private DateTime _since;
    private DateTime _lastDrawn;
    private int _frames;

    protected override void onEnabled() => (_since, _frames) = (World.current.clock.utcNow, 0);

    protected override void onFrame()
    {
        var now = World.current.clock.utcNow;
        // Steps that catch up within one displayed frame follow each other at once.
        if ((now - _lastDrawn).TotalMilliseconds > 4)
            _frames++;
        _lastDrawn = now;
        var seconds = (now - _since).TotalSeconds;
        if (seconds < PERIOD)
            return;
        get<Label>()?.text = $"{_frames / seconds:0} fps, {GC.GetTotalMemory(false) >> 20} MB";
        (_since, _frames) = (now, 0);
    }
}
