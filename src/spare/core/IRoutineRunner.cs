namespace Velmora.Spare.Core;

/// <summary>Runs routines on behalf of what is no scene object.</summary>
public interface IRoutineRunner
{
    Routine StartRoutine(IEnumerator<Wait> routine);

    void StopRoutine(Routine? routine);
}
