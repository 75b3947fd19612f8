using Velmora.Game.App.Session;

namespace Velmora.Spare.Core;

/// <summary>Runs routines on the session, so that they outlive the scene that started them. No asset is one today.</summary>
public sealed class RoutineRunnerSO : DataAsset, IRoutineRunner
{
    public Routine StartRoutine(IEnumerator<Wait> routine) =>
        (GameSession.Instance ?? throw new InvalidOperationException("The game is ending.")).run(routine);

    public void StopRoutine(Routine? routine) => routine?.stop();
}
