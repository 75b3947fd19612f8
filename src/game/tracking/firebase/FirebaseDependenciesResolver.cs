using Velmora.Game.App.Session;

namespace Velmora.Game.Tracking.Firebase;

/// <summary>Lets Firebase check itself before each use; callers that come during a check share it.</summary>
public static class FirebaseDependenciesResolver
{
    private static readonly Shared<Task<DependencyStatus>?> _check = new();

    public enum State
    {
        None = 0,
        ResolutionIsInProcess = 1,
        Resolved = 2,
    }

    public static State state =>
        _check.value == null ? State.None : _check.value.IsCompleted ? State.Resolved : State.ResolutionIsInProcess;

    /// <summary>Null on a machine that has none, which is no fault.</summary>
    public static IFirebase? firebase => GameSession.findService<IFirebase>();

    public static Task<DependencyStatus> awaitDependenciesResolution() =>
        state == State.ResolutionIsInProcess ? _check.value! : _check.value = check();

    private static async Task<DependencyStatus> check()
    {
        if (firebase is not { } present)
            return DependencyStatus.UnavailableOther;
        var status = await present.checkAndFixDependenciesAsync();
        if (status != DependencyStatus.Available)
            Log.error($"[FirebaseDependenciesResolver] Firebase dependencies are unavailable: {status}");
        return status;
    }
}
