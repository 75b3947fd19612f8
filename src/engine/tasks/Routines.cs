/*
 * Keeps the running routines in a list and steps those whose wait is over. Three entry points
 * share one pass: two serve a single kind of wait each, and inFrame serves the rest.
 */
namespace Velmora.Engine;

/// <summary>Runs all routines of a game in the order in which they were started.</summary>
internal sealed class Routines
{
    private readonly Clock _clock;
    private readonly List<Routine> _running = [];

    internal Routines(Clock clock) => _clock = clock;

    internal void start(Routine routine)
    {
        // The first steps run right here, up to the first wait, so a routine without waits never
        // enters the list.
        routine.step(_clock);
        if (routine.isRunning)
            _running.Add(routine);
    }

    internal void afterFixedStep() => resume(Wait.Kind.FixedStep, true);

    internal void afterFrame() => resume(Wait.Kind.EndOfFrame, true);

    internal void inFrame() => resume(default, false);

    private void resume(Wait.Kind only, bool isOnly)
    {
        // Routines started during the pass land behind this count and wait for the next pass.
        var count = _running.Count;
        var hasEnded = false;
        for (var i = 0; i < count; i++)
        {
            var routine = _running[i];
            var kind = routine.waitKind;
            var isTurn = isOnly ? kind == only : kind is not (Wait.Kind.FixedStep or Wait.Kind.EndOfFrame);
            if (routine.isRunning && isTurn && routine.isDue(_clock))
                routine.step(_clock);
            hasEnded |= !routine.isRunning;
        }
        if (hasEnded)
            _running.RemoveAll(static r => !r.isRunning);
    }
}
