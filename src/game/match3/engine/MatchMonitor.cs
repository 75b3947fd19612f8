/*
 * Passes on the events of the swap command and the explode command as its own, so that listeners
 * need to know neither. The constructor does all the wiring, and it looks the commands up by type,
 * so the command runner must be able to supply both by then.
 */
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>Listens to the swaps and matches of one level.</summary>
public sealed class MatchMonitor : IMatchMonitor
{
    public event Action<bool>? onStartSwitch;
    public event Action<Cell, Cell?>? onSwitched;
    public event Action<Combination>? onCombinationAssembled;
    public event Action<Combination>? onCombinationDestroyed;

    public MatchMonitor(ILevelController levelController)
    {
        var swaps = levelController.commandRunner.getCommand<PSwitchEntitiesCommand>();
        // The lambda reads the event when the swap begins, so listeners that join after
        // construction are reached too.
        swaps.onStartSwitch += wasStable => onStartSwitch?.Invoke(wasStable);
        swaps.onSwitched += (start, destination) => onSwitched?.Invoke(start, destination);
        var matches = levelController.commandRunner.getCommand<PConvertAndExplodeCommand>();
        // The second argument of the command's event is dropped here.
        matches.onCombinationAssembled += (combination, _) => onCombinationAssembled?.Invoke(combination);
        matches.onCombinationDestroyed += combination => onCombinationDestroyed?.Invoke(combination);
    }
}
