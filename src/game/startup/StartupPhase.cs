using System.Collections;

namespace Velmora.Game.Startup;

/// <summary>
/// The steps of one phase of the start. They run in the order of their numbers, where those that come later have their places.
/// </summary>
public sealed class StartupPhase(string name) : IEnumerable<int>
{
    private readonly SortedList<int, Action> _steps = [];

    public void Add(int number, Action step) => _steps.Add(number, step);

    /// <summary>Runs all steps. The first that fails ends the phase and is named in the log.</summary>
    public void run()
    {
        foreach (var (number, step) in _steps)
        {
            try
            {
                step();
            }
            catch (Exception error)
            {
                Log.error($"[Start] {name}, step {number} failed and ended the phase: {error.Message}");
                throw;
            }
        }
    }

    public IEnumerator<int> GetEnumerator() => _steps.Keys.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
