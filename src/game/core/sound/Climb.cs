namespace Velmora.Game.Core.Sound;

/// <summary>Lets what comes in flocks be heard now and then, each time a step higher while it keeps coming.</summary>
/// <param name="gap">Seconds in which only one is heard.</param>
/// <param name="steps">How many steps there are; the last one repeats.</param>
public sealed class Climb(double gap, int steps)
{
    private const double pauseToBeginAnew = 0.7;

    private int _next;
    private double _last = double.NegativeInfinity;

    /// <summary>The step that is heard now, or null when the last one was a moment ago.</summary>
    public int? next(double now)
    {
        if (now - _last <= gap)
            return null;
        if (now - _last > pauseToBeginAnew)
            _next = 0;
        _last = now;
        var step = _next;
        _next = Math.Min(_next + 1, steps - 1);
        return step;
    }
}
