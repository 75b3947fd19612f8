namespace Velmora.Engine;

/// <summary>What a routine waits for at a <c>yield return</c>.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { Frame, Seconds, RealSeconds, FixedStep, EndOfFrame, Until, Routine, Task }

    internal readonly Kind kind;
    internal readonly float length;
    internal readonly object? what;

    private Wait(Kind kind, float length = 0, object? what = null)
    {
        this.kind = kind;
        this.length = length;
        this.what = what;
    }

    /// <summary>Goes on in the next frame.</summary>
    public static Wait frame => new(Kind.Frame);

    /// <summary>Goes on in the next frame, which begins another picture, as <see cref="Delay.picture"/>.</summary>
    public static Wait picture => until(World.current.workload.awaitNext());

    /// <summary>Goes on after the next fixed step.</summary>
    public static Wait fixedStep => new(Kind.FixedStep);

    /// <summary>Goes on when this frame has been drawn.</summary>
    public static Wait endOfFrame => new(Kind.EndOfFrame);

    /// <summary>Goes on after some game seconds, in the next frame at the earliest.</summary>
    public static Wait seconds(float length) => new(Kind.Seconds, length);

    /// <summary>Goes on after some seconds, whatever the time scale.</summary>
    public static Wait realSeconds(float length) => new(Kind.RealSeconds, length);

    /// <summary>Goes on as soon as the condition holds; it is asked once a frame, first in the next one.</summary>
    public static Wait until(Func<bool> condition) => new(Kind.Until, 0, condition);

    /// <summary>Goes on when the other routine has ended, or was stopped.</summary>
    public static Wait forRoutine(Routine routine) => new(Kind.Routine, 0, routine);

    /// <summary>Runs the steps as part of this routine.</summary>
    public static Wait forSteps(IEnumerator<Wait> steps) => new(Kind.Routine, 0, steps);

    /// <summary>Goes on when the task has ended in any way.</summary>
    public static Wait forTask(Task task) => new(Kind.Task, 0, task);
}
