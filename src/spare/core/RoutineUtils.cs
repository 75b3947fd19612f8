namespace Velmora.Spare.Core;

/// <summary>Puts routines together.</summary>
public static class RoutineUtils
{
    /// <summary>Starts all routines side by side and ends when all have ended.</summary>
    public static IEnumerator<Wait> startInParallel(
        IEnumerable<Func<IEnumerator<Wait>>> routinesToRun, Action<IEnumerator<Wait>> routineRunner)
    {
        var running = 0;
        foreach (var create in routinesToRun)
        {
            running++;
            routineRunner(routineWithCallback(create(), () => running--));
        }
        while (running > 0)
            yield return Wait.frame;
    }

    public static IEnumerator<Wait> routineWithCallback(IEnumerator<Wait> routine, Action complete)
    {
        yield return Wait.forSteps(routine);
        complete();
    }

    /// <summary>Runs as many routines one after the other.</summary>
    public static IEnumerator<Wait> repeatN(int times, Func<IEnumerator<Wait>> routineToRepeat)
    {
        for (var i = 0; i < times; i++)
            yield return Wait.forSteps(routineToRepeat());
    }
}
