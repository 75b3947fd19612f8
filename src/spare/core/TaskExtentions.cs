namespace Velmora.Spare.Core;

/// <summary>Lets routines wait for tasks.</summary>
public static class TaskExtentions
{
    /// <summary>Ends when the task has ended in any way.</summary>
    public static IEnumerator<Wait> asRoutine(this Task task)
    {
        while (!task.IsCompleted)
            yield return Wait.frame;
    }

    /// <summary>Calls back with the task's result; the error of a task without one comes up in the routine.</summary>
    public static IEnumerator<Wait> asRoutine<T>(this Task<T> task, Action<T> complete)
    {
        while (!task.IsCompleted)
            yield return Wait.frame;
        complete(task.GetAwaiter().GetResult());
    }

    /// <summary>Calls back with the task's result, or with what went wrong.</summary>
    public static IEnumerator<Wait> asRoutine<T>(this Task<T> task, Action<T> complete, Action<IReadOnlyList<Exception>>? error)
    {
        while (!task.IsCompleted)
            yield return Wait.frame;
        if (task.IsCompletedSuccessfully)
            complete(task.Result);
        else
            error?.Invoke(task.Exception?.InnerExceptions ?? []);
    }
}
